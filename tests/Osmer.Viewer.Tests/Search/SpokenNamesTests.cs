/*
 * Checks that what people type leads to the right structure, muscle, organ or acupuncture point.
 * The questions come from three string tables, from the action and organ tables of the content
 * folder, and from codes counted out for each meridian. The tests send them one by one to the
 * shared SearchedServer, compare the answers with the names expected, and gather the misses in a
 * list that is shown as a whole at the end. The databases are drafted from the content folder too,
 * so a change there can make these tests fail with the search code untouched.
 */
namespace Osmer.Viewer.Tests.Search;

/// <summary>
/// The server is a class fixture: xUnit starts it once and hands the same one to each test, which
/// spares writing the databases again for every case. A test that posted to it, as SearchTests does
/// with a chosen keyword, would share that state with the tests after it.
/// </summary>
public sealed class SpokenNamesTests(SearchedServer server) : IClassFixture<SearchedServer>
{
    /// <summary>What people type, and the names of which one must be among the first three that are offered.</summary>
    private const string Looked = """
        rotator cuff = Rotator cuff; quads = Quadriceps femoris; quadriceps = Quadriceps femoris; hamstrings = Hamstrings; epiglottis = Epiglottic cartilage;
        Achilles tendon = Calcaneal tendon; cecum = Caecum; kneecap = Patella; collarbone = Clavicle; adrenal glands = Suprarenal gland;
        shoulder blade = Scapula; breastbone = Sternum; shin bone = Tibia; thighbone = Femur; tailbone = Coccyx; jawbone = Mandible; cheekbone = Zygomatic bone;
        calf muscle = Triceps surae/Gastrocnemius; calf = Triceps surae/Fibula/Gastrocnemius; biceps = Biceps brachii; triceps = Triceps brachii;
        lats = Latissimus dorsi; traps = Trapezius; pecs = Pectoralis major; abs = Rectus abdominis/Muscles of the abdomen; glutes = Gluteal muscles;
        delts = Deltoid; deltoid muscle = Deltoid; windpipe = Trachea and bronchi; voice box = Larynx; vocal cords = Vocal fold; gullet = Oesophagus;
        esophagus = Oesophagus; womb = Uterus; bladder = Urinary bladder; gall bladder = Gallbladder; funny bone = Humerus/Ulnar nerve; heel bone = Calcaneus;
        ankle bone = Talus; big toe = Proximal phalanx of great toe; thumb = Proximal phalanx of thumb; eardrum = Tympanic membrane; anvil = Incus;
        stirrup = Stapes; hammer = Malleus; pupil = Iris; tonsils = Palatine tonsil; adenoids = Pharyngeal tonsil;
        wisdom tooth = Lower third molar/Upper third molar; molar = Upper first molar; teeth = Teeth; spine = Vertebral column; backbone = Vertebral column;
        C7 = Seventh cervical vertebra; L5 = Fifth lumbar vertebra; slipped disc = Intervertebral discs; meniscus = Menisci/Medial meniscus/Lateral meniscus;
        ACL = Anterior cruciate ligament; cruciate ligament = Anterior cruciate ligament/Cruciate ligaments; sciatic nerve = Sciatic nerve;
        median nerve = Median nerve; carpal tunnel = Carpal tunnel; jugular vein = Internal jugular vein; carotid artery = Common carotid artery;
        aorta = Ascending aorta/Aortic arch/Abdominal aorta/Thoracic aorta; vena cava = Superior vena cava/Inferior vena cava; femoral artery = Femoral artery;
        brainstem = Brain stem; cerebrum = Cerebral hemisphere; cerebellum = Cerebellum; brain = Brain; hippocampus = Hippocampus; amygdala = Amygdaloid body;
        pituitary = Pituitary gland; thyroid = Thyroid gland; appendix = Vermiform appendix; small intestine = Small intestine;
        large intestine = Large intestine; bowel = Large intestine; kidneys = Kidney; left kidney = Kidney; urethra = Male urethra/Female urethra;
        testicle = Testis; ovaries = Ovary; fallopian tube = Uterine tube; psoas = Psoas major; hip flexors = Hip flexors; IT band = Iliotibial tract;
        TMJ = Temporomandibular joint; groin muscles = Adductors of the thigh; adductors = Adductors of the thigh; peroneal nerve = Common fibular nerve;
        peroneus longus = Fibularis longus; lymph nodes = Cervical lymph nodes/Axillary lymph nodes/Inguinal lymph nodes; lungs = Lung; skull = Skull;
        ribs = Ribs; pelvis = Bony pelvis; pelvic floor = Muscles of the pelvic floor and perineum; knee = Knee joint; shoulder = Joints of the shoulder;
        elbow = Ligaments of the elbow joint; wrist = Wrist joint/Carpal bones; wrist bones = Carpal bones; ankle = Ligaments of the ankle joint;
        thoracic duct = Thoracic duct and mediastinal lymph nodes; eye = Eye; nose = Nasal cartilages/Nasal bone; plantar fascia = Plantar aponeurosis;
        celiac trunk = Coeliac trunk; saphenous vein = Great saphenous vein;
        heel = Calcaneus; knuckles = Metacarpals; belly button = Skin of abdomen; navel = Skin of abdomen; love handles = External oblique; chin = Mandible;
        double chin = Platysma; dimples = Zygomaticus major and minor; eyebrows = Corrugator supercilii; eyelashes = Orbicularis oculi; nostrils = Nasal cartilages;
        gums = Teeth; nape = Skin of nape; crook of the elbow = Median cubital vein; fingertips = Distal phalanges of the hand; fingernail = Distal phalanges of the hand;
        toenail = Distal phalanges of the foot; toe = Phalanges of the foot; pinkie = Proximal phalanx of little finger; pointer finger = Proximal phalanx of index finger;
        nipple = Breast; pit of the stomach = Xiphoid process; solar plexus = Coeliac plexus; waist = External oblique/Quadratus lumborum; flank = Quadratus lumborum;
        small of the back = Lumbar vertebrae; upper back = Thoracic vertebrae; hunchback = Thoracic vertebrae; backside = Gluteal muscles; genitals = Genital system;
        crotch = Muscles of the pelvic floor and perineum; foreskin = Penis; back of the knee = Popliteus; arch of the foot = Plantar calcaneonavicular ligament;
        instep = Tarsal bones; ball of the foot = Metatarsals; bunion = First metatarsal bone; bingo wings = Triceps brachii; pinched nerve = Nerve entrapment;
        frozen shoulder = Capsule of shoulder joint; golfer's elbow = Superficial flexors of the forearm; runner's knee = Patella; heartburn = Cardia of stomach;
        hernia = Inguinal ligament; hemorrhoids = Anal canal; mumps = Parotid gland; kidney stones = Renal pelvis; gallstones = Gallbladder; hiccups = Diaphragm;
        beer belly = Greater omentum; soft spot = Coronal suture; saddlebags = Greater trochanter; charley horse = Gastrocnemius; cheek = Buccinator/Zygomatic bone;
        forearm muscles = Muscles of the forearm; hand bones = Bones of the hand; intercostals = External intercostal muscles; pinky = Proximal phalanx of little finger;
        left lung = Lung; bicep = Biceps brachii; deltiod = Deltoid; trapezious = Trapezius; siatic nerve = Sciatic nerve; humerous = Humerus; tibea = Tibia; patela = Patella;
        clavical = Clavicle; femer = Femur; pelvus = Bony pelvis; diaphram = Diaphragm; pancrease = Pancreas; gastrocnemious = Gastrocnemius;
        latisimus dorsi = Latissimus dorsi; sternocleidomastiod = Sternocleidomastoid; siatic = Sciatic nerve; coxyx = Coccyx; gastrocnim = Gastrocnemius;
        musculus biceps brachii = Biceps brachii; m. deltoideus = Deltoid; nervus vagus = Vagus nerve; nervus ischiadicus = Sciatic nerve; n. radialis = Radial nerve;
        arteria carotis communis = Common carotid artery; a. femoralis = Femoral artery; vena saphena magna = Great saphenous vein; os sacrum = Sacrum;
        os frontale = Frontal bone; ligamentum patellae = Patellar ligament; n. ischiadicus = 坐骨神经;
        肩袖 = 肩袖; 大腿骨 = 股骨; 膝盖 = 髌骨/膝关节; 膝盖骨 = 髌骨; 琵琶骨 = 肩胛骨; 小腿骨 = 胫骨; 脚后跟 = 跟骨; 腹肌 = 腹肌/腹直肌; 胸肌 = 胸肌/胸大肌; 四头肌 = 股四头肌; 小腿肚 = 小腿三头肌; 二头肌 = 肱二头肌; 三头肌 = 肱三头肌;
        声带 = 声襞; 气管 = 气管和支气管; 食道 = 食管; 喉咙 = 喉; 嗓子 = 喉/咽; 扁桃体 = 腭扁桃体; 扁桃腺 = 腭扁桃体; 大肠 = 大肠; 小肠 = 小肠; 胆 = 胆囊; 脾脏 = 脾; 肝脏 = 肝; 肾脏 = 肾; 腰子 = 肾; 心脏 = 心; 胰腺 = 胰;
        脑垂体 = 垂体; 大脑 = 大脑半球; 海马体 = 海马; 颈动脉 = 颈总动脉; 主动脉 = 升主动脉/主动脉弓/胸主动脉/腹主动脉; 尾椎 = 尾骨; 下巴 = 下颌骨; 鼻梁 = 鼻骨; 耳膜 = 鼓膜; 眼角膜 = 角膜; 智齿 = 下颌第三恒磨牙/上颌第三恒磨牙; 门牙 = 上颌中切牙;
        颈椎 = 颈椎; 腰椎 = 腰椎; 脊椎 = 脊柱; 椎间盘 = 椎间盘; 半月板 = 半月板; 十字韧带 = 膝交叉韧带; 盆骨 = 骨盆/髋骨; 腕管 = 腕管; 三叉神经 = 三叉神经; 横膈膜 = 膈; 肩膀 = 肩关节/肩部的连结; 肋骨 = 肋骨; 手指骨 = 指骨; 嚼肌 = 咬肌;
        淋巴结 = 颈部淋巴结/腋淋巴结/腹股沟淋巴结; gugu = 股骨; xinzang = 心; yaozi = 肾; shidao = 食管; 胸导管 = 胸导管和纵隔淋巴结;
        天灵盖 = 顶骨; 头盖骨 = 头骨; 尿泡 = 膀胱; 肚子 = 腹部; 食指 = 示指近节指骨; 无名指 = 环指近节指骨; 小腿肌肉 = 小腿肌;
        指节 = 掌骨; 肚脐 = 腹部皮肤; 麻筋 = 尺神经; 双下巴 = 颈阔肌; 酒窝 = 颧肌; 眉毛 = 皱眉肌; 眼皮 = 眼轮匝肌; 鼻孔 = 鼻软骨; 牙龈 = 牙; 后脖子 = 项部皮肤; 肘窝 = 肘正中静脉; 指尖 = 远节指骨; 指甲 = 远节指骨;
        虎口 = 第一骨间背侧肌; 乳头 = 乳房; 心窝 = 剑突; 后腰 = 腰方肌; 驼背 = 胸椎; 富贵包 = 第七颈椎; 裆部 = 盆底肌和会阴肌/盆底肌; 生殖器 = 生殖系统; 包皮 = 阴茎; 腿弯 = 腘肌; 足弓 = 跟舟足底韧带; 脚背 = 跗骨; 前脚掌 = 跖骨; 脚心 = 足底腱膜;
        大脚骨 = 第一跖骨; 拜拜肉 = 肱三头肌; 神经压迫 = 神经卡压; 肩周炎 = 肩关节囊; 烧心 = 贲门部; 疝气 = 腹股沟韧带; 痔疮 = 肛管; 腮腺炎 = 腮腺; 肾结石 = 肾盂; 胆结石 = 胆囊; 打嗝 = 膈; 啤酒肚 = 大网膜; 囟门 = 冠状缝; 蝴蝶骨 = 肩胛骨; 腰间赘肉 = 腹外斜肌;
        腎 = 肾; 睪丸 = 睾丸; 顳骨 = 颞骨; 髖骨 = 髋骨; 橈骨 = 桡骨; 肺經 = 手太阴肺经/肺经; 太谿 = 太溪; zúsānlǐ = 足三里; fèi = 肺;
        人中 = 水沟; 外膝眼 = 犊鼻; 膝眼 = 内膝眼; 绝骨 = 悬钟; 丹田 = 关元; 落枕穴 = 外劳宫; 三里 = 足三里; 客主人 = 上关; 眉心 = 印堂; 鼻通 = 上迎香; 胰俞 = 胃脘下俞; 脐中 = 神阙; 手心 = 劳宫; 腰眼 = 腰眼; 目内眦 = 睛明; 阴跷 = 照海;
        腰椎间盘 = 腰部椎间盘; 颈椎间盘 = 颈部椎间盘; 腘窝 = 腘窝; 胳肢窝 = 腋窝; 股三角 = 股三角; 激痛点 = 肌肉触发点; 扳机点 = 肌肉触发点; 腹白线 = 白线; 鼻中隔 = 鼻中隔; 星状神经节 = 颈胸神经节; 眼眶 = 眶; 根管 = 牙; 颅底 = 颅骨标本; 麦氏点 = 阑尾; 植物神经 = 自主神经; 大脑皮层 = 大脑半球; 桡腕关节 = 腕关节; 螺丝骨 = 外踝; 寸口 = 桡动脉;
        合谷穴 = 合谷; 百会穴 = 百会; 太阳穴 = 太阳; 足三里穴位 = 足三里; 左侧肱骨 = 肱骨;
        Ｃ７ = 第七颈椎; 神门 = 神门; SMA = Superior mesenteric artery; IJV = Internal jugular vein; FCU = Flexor carpi ulnaris; sca = Scapula; LV = Left ventricle;
        AC joint = Acromioclavicular ligament; costa prima = First rib; arteria coronaria dextra = Right coronary artery;
        femoral head = Head of femur; kidney vein = Left renal vein; caput humeri = Head of humerus;
        torn ACL = Anterior cruciate ligament; carpal tunnel syndrome = Carpal tunnel; posterior interosseous nerve = Deep branch of radial nerve; pedal pulse = Dorsalis pedis artery;
        muscle of neck = Muscles of the neck; kidney infection = Kidney; urinary tract = Urinary system; ADM = Abductor digiti minimi of hand; segment 4 liver = Liver;
        肚子肌肉 = 腹肌; 脚踝韧带 = 踝关节韧带; 股骨髁 = 股骨内侧髁; 胃炎 = 胃; Yang Ling Chuan = Yanglingquan; Lieh Ch'üeh = Lieque; Chi Tse = Chize;
        neck = Muscles of the neck; middle turbinate = Ethmoid bone; greater pelvis = Bony pelvis; tubal tonsil = Auditory tube; anus = Anal canal; hippocampas = Hippocampus; Pe6 = Neiguan; EX-LE5 = Dubi;
        stiff neck = Muscles of the neck; tear ducts = Lacrimal sac and nasolacrimal duct; patellae = Patella; GERD = Cardia of stomach; pectineal line = Pubis; governing vessel = Governor vessel; lung channel = Lung meridian; San Jiao 5 = Waiguan;
        耳石 = 前庭; xin1 zang4 = 心; zu2san1li3 = 足三里; jingdongmai = 颈总动脉; niaodao = 男性尿道; 鼻炎 = 下鼻甲; 八髎 = 次髎; 腕骨 = 腕骨;
        足3里 = 足三里; 3阴交 = 三阴交; 第3腰椎 = 第三腰椎; 第12胸椎 = 第十二胸椎; 股4头肌 = 股四头肌; 12指肠 = 十二指肠; 颈7 = 第七颈椎;
        """;

    /// <summary>What must come first, not only be there: a slip or a plural weighs more than a part of what something else is also called.</summary>
    private const string Meant = """
        hart = Heart; the hart = Heart; were is the hart = Heart; liva = Liver; shoulder blades = Scapula; guts = Large intestine; willy = Penis; muscels = Muscles; tounge = Tongue; brian = Brain; viens = Veins; vein = Veins; knee = Knee joint;
        muscels of the back = Muscles of the back; musle that bends the arm = Biceps brachii; veins and arterys = Cardiovascular system; biggest bone in the body = Femur; foot muscle = Muscles of the foot; what organ filters your blood = Kidney;
        kneec = Patella; collarb = Clavicle; windp = Trachea and bronchi; breastbone = Sternum; a. femoralis = Femoral artery; IT band = Iliotibial tract;
        what fully the boycotted neck = Head and neck; pressure point for headaches on the hand = Hegu; why does my stomack hurt when i run = Stomach; vegas nerve = Vagus nerve; for arm = Forearm;
        gland that sits on the kidney = Suprarenal gland; ball and socket joint in ur shoulder = Joints of the shoulder; the thin bone next to the shin = Fibula; 坐骨结结 = 坐骨结节; 颈动脉三角 = 颈动脉三角; 听诊三角 = 听诊三角;
        腹股沟浅淋巴结 = 腹股沟淋巴结; 下颌下淋巴结 = 颈部淋巴结; 腭垂 = 软腭; 冠状沟 = 心; 枕下三角 = 枕下肌; 枕三角 = 枕三角; 耳状面 = 髂骨; 切牙 = 上颌中切牙; 鱼际间隙 = 鱼际间隙; 掌中间隙 = 掌中间隙; 锁骨上大窝 = 锁骨上大窝; 肝在哪儿 = 肝;
        阴部神经在哪里 = 阴部神经; 股骨头在哪里 = 股骨头; 我的右冠状动脉疼 = 右冠状动脉; knee extention = Knee extension; wrist extension = Extensor carpi radialis longus; 5th metatarsal = Fifth metatarsal bone; 4th ventricle = Fourth ventricle;
        jaw opener = Lateral pterygoid; opens the mouth = Lateral pterygoid; muscle that oepns the jaw = Lateral pterygoid; raises the shoulders = Trapezius; elbow extensors = Triceps brachii; muscle that bends the wrist backwards = Extensor carpi radialis longus; what straigh = Triceps brachii;
        闭眼的肌肉 = 眼轮匝肌; 哪块肌肉可以让手臂抬起来 = 三角肌; 足背屈的肌肉 = 胫骨前肌; 伸直胳膊的肌肉 = 肱三头肌; 脊柱侧弯 = 脊柱;
        muscle that pulls the arm towards the body = Latissimus dorsi; muscles of expiration = Internal intercostal muscles; muscle for jumping = Quadriceps femoris; muscle that flexes the hip and extends the knee = Rectus femoris; muscle that plantarflexes and inverts = Tibialis posterior; muscle across the chest = Pectoralis major; what muscles are in the thigh = Muscles of the thigh; muscle that = Muscles;
        手心朝上的肌肉 = 旋后肌; 咀嚼用什么肌肉 = 咬肌; 哪些肌肉可使肩关节外展 = 三角肌; 屈膝伸髋的肌肉 = 腘绳肌; 脖子后面的肌肉 = 斜方肌; 让心脏跳动的肌肉 = 心; 手三阴经 = 手太阴肺经; cranial nerve 5 = Trigeminal nerve; IT band knee = Iliotibial tract; toothac = Teeth; acupoint for insomnia = Shenmen;
        acupoint = The fourteen meridians; leg acupuncture = Points of the leg; ear acupuncture = Ear points; 针灸 = 十四经脉; 奇穴 = 上肢腧穴; 头部穴位 = 头颈部腧穴; 手上的穴位 = 上肢腧穴;
        肩胛提肌的作用 = 肩胛提肌; 斜方肌走行 = 斜方肌; 肱二头肌拉伸 = 肱二头肌; 前臂伸肌群 = 前臂后群浅层; where does the soleus muscle run = Soleus; what does the triceps surae muscle do = Triceps surae; extensor muscles of the forearm = Deep extensors of the forearm;
        lower back muscles = Erector spinae; upper back muscles = Trapezius; lower chest muscles = Abdominal part of pectoralis major; muscle at back of thigh = Hamstrings; muscle at back of arm = Triceps brachii; 前臂背面的肌肉 = 前臂后群浅层; which muscle extends the h = Splenius capitis; which muscle sits on the shoulder = Deltoid; foot drop = Common fibular nerve; 足下垂 = 腓总神经;
        what muscle in the leg bends the knee = Hamstrings; the muscle on the front of the thigh that straightens the knee = Quadriceps femoris; muscle that lifts your arm above your head = Deltoid; muscle that pulls the shoulders together = Rhomboid muscles; turns the eye down and out = Superior oblique;
        muscle that open = Levator palpebrae superioris; muscle that opens the j = Lateral pterygoid; knee ligaments = Cruciate ligaments; 膝盖的神经 = 胫神经; muscle knots = Trigger points; muscle weakness = Muscles; smooth muscle = Muscles; muscle tear = Muscles; which bone do you sit on = Ischium; kidney 1 point = Yongquan; back shu points = Points of shoulder and back; 小腹 = 腹部; 骨间缘 = 尺骨;
        knee lig = Cruciate ligaments; nerves of the kn = Tibial nerve; muscles in the lower = Muscles of the leg; bones in the = Skeleton; 膝盖的神 = 胫神经; nerves that run through the wrist = Median nerve; 支配手的神经 = 正中神经; left facial nerve = Facial nerve; left muscles of the leg = Muscles of the leg;
        hand tendons = Flexor tendons of the fingers; ankle tendons = Calcaneal tendon; 膝弯的肌肉 = 腘肌; 胳膊上的肌肉 = 臂肌; nerves on the inside of the foot = Medial plantar nerve; 大腿外侧的肌肉 = 股外侧肌; arteries that suppl = Arteries;
        muscle that flexes and adducts the wrist = Flexor carpi ulnaris; 屈腕和内收的肌肉 = 尺侧腕屈肌; 使髋关节后伸和旋外的肌肉 = 臀大肌; muscle that extends and laterally rotates the thigh = Gluteus maximus; muscle that extends and adducts the arm = Latissimus dorsi;
        what muscle moves the elbow = Biceps brachii; 使大腿前屈的肌肉 = 髂腰肌; 使头后仰的肌肉 = 头夹肌; which muscle straightens the big t = Extensor hallucis longus; muscle you use = Muscles;
        膝内侧动脉 = 膝上内侧动脉; 脚外侧的动脉 = 足底外侧动脉; nerve at the back of the thigh = Sciatic nerve; ligament inside the knee = Cruciate ligaments; medial nerve = Medial plantar nerve; discs in the lower back = Lumbar discs; 脚后跟的筋 = 跟腱; 手腕的小骨头 = 腕骨; 胃的动脉 = 胃左动脉;
        nerves of the h = Cranial nerves; tendons of the he = Calcaneal tendon; muscles on the front of th = Quadriceps femoris; muscle on the s = Sternocleidomastoid; my tendon of bi = Tendon of biceps brachii; what muscle do you ch = Masseter; what does the b = Biceps brachii;
        kisses = Orbicularis oris; clench your bottom = Gluteal muscles; evert and plantar flex the foot = Fibularis longus; flexion and extension of the knee = Knee extension;
        toothache = Teeth; urethritis = Male urethra; tonsilitis = Palatine tonsil; cardiomyopathy = Heart; diarrhoea = Large intestine; asthma = Trachea and bronchi; 拉肚子 = 大肠; ACL knee = Anterior cruciate ligament; solus = Soleus; palmars longus = Palmaris longus;
        muscle that dorsiflexes the toes = Extensor digitorum longus; stabilises the scapula = Serratus anterior; 使肩胛骨紧贴胸廓的肌肉 = 前锯肌; 提第一肋的肌肉 = 斜角肌; lifts the hips off the floor = Gluteus maximus; 抬屁股的肌肉 = 臀肌; muscle that clenches your bottom = Gluteal muscles; muscle for sucking = Buccinator; 翘着二郎腿的肌肉 = 缝匠肌; eye down and in = Inferior rectus;
        使瞳孔转向上内方的肌肉 = 上直肌; muscle that bends the k = Hamstrings; muscle that lowers the bottom lip = Depressor labii inferioris; muscle that turns the fore arm = Supinator; muscle for a push up = Pectoralis major; 完成屈肘动作的肌肉 = 肱二头肌; 手臂向内收的肌肉 = 背阔肌; 张开虎口的肌肉 = 拇长展肌; 翘脚大拇指的肌肉 = 踇长伸肌; 踢足球的肌肉 = 股四头肌;
        muscles for breathing out = Internal intercostal muscles; pull the arm ba = Latissimus dorsi; move the eye outw = Lateral rectus; squeeze the thighs toge = Adductors of the thigh;
        the back of the ar = Triceps brachii; the bone in front of the = Patella; nerve for hear = Vestibulocochlear nerve; bones of the th = Femur; ligament of the head of the fe = Ligament of head of femur; brain vessels = Vessels of the brain; nerves of the kn = Tibial nerve;
        the biggest bone in the foot = Calcaneus; which bone in the foot is the bigest = Calcaneus; smallest bone in the foot = Bones of the foot; biggest carpal bone = Carpal bones; the biggest bone = Femur; main artery in the leg = Femoral artery; longest muscle in the leg = Sartorius; biggest bone in the f = Mandible; longest nerve in the bo = Sciatic nerve; muscle between thumb an = First dorsal interosseus of hand; 手指之间的肌肉 = 手骨间肌; 左右心室之间 = 室间隔; 最大的血管 = 升主动脉;
        背上最大的肌肉 = 背阔肌; 脚上最小的骨头 = 足骨; 人体最小的骨头是什么 = 镫骨; the bone between the shoulder and the elbow = Humerus; bones between your wrist and elbow = Radius; bone between the hip and the kn = Femur; 膝盖和脚踝中间的骨头 = 胫骨;
        master gland = Pituitary gland; biggest gland = Liver; gland that makes milk = Breast; gland in front of the ear = Parotid gland; glan = Pineal gland; little bones in the ear = Auditory ossicles; nerve down the back of the leg = Sciatic nerve; muscles on the side of the belly = External oblique;
        脖子上摸脉搏的动脉 = 颈总动脉; 臀部深层的肌肉 = 梨状肌; 背部深层肌肉 = 背深肌; 下巴下面的肌肉 = 舌骨上肌群;
        fever = Quchi; fever = 曲池; 发烧 = Quchi; headache = Trigeminal nerve; points for toothache = Jiache; acupuncture for insomia = Shenmen; points on the sole = Points of the leg; 睡不着 = 神门; 牙疼按哪里 = 颊车; 治头痛的穴位 = 合谷; common cold = Fengmen; 感冒了 = 风门;
        gland that controls growth = Pituitary gland; what cleans my blood = Kidney; where is bile stored = Gallbladder; insulin-producing gland = Pancreas; gland that makes insullin = Pancreas; gland that controls grow = Pituitary gland; holds urine until you pee = Urinary bladder; which organ lets you see = Eye;
        part of the brain that controls breathing = Medulla oblongata; largest organ in the chest = Lung; organ that gets gallstones = Gallbladder; bone below the knee = Tibia; muscle opposite the biceps = Triceps brachii; how to bring down a fever with acupuncture = Quchi; 治失眠的穴位 = 神门;
        what is the function of the uterus = Uterus; which side is the heart on = Heart; can you live without a rib = Ribs; what kind of organ is the skin = Skin; pancreas gland = Pancreas; thyroid gland function = Thyroid gland; where is the pancreas located in the body = Pancreas; 甲状腺的功能 = 甲状腺; 没有胆囊会怎样 = 胆囊; 皮肤是器官吗 = 皮肤;
        part of the eye that gets cloudy = Lens; which organ is affected by hepatitis = Liver; what is behind the knee = Popliteal fossa; bone behind the forehead = Frontal bone; tube from the ear to the throat = Auditory tube; muscle to breathe out = Internal intercostal muscles; picture of the eye = Eye; 看看股骨 = 股骨;
        the tube behind the windpipe = Oesophagus; membrane around the heart = Pericardium; lymph nodes in the groin = Inguinal lymph nodes; 食管前面那根管子 = 气管和支气管; 连接眼睛和大脑的神经 = 视神经; points to avoid in pregnancy = The fourteen meridians; points you shouldn't press when pregnant = The fourteen meridians; 孕妇不能按的穴位 = 十四经脉; points to avoid a headache = Hegu; 按什么穴位不晕车 = 内关; 肚脐上的穴位 = 神阙; 最长的骨头是哪根 = 股骨;
        过滤血液的器官 = 肾; 哪个腺体分泌胰岛素 = 胰; 维持身体平衡的脑 = 小脑; 透析是代替哪个器官工作 = 肾; 眼睛里相当于胶卷的结构 = 视网膜; 膝盖下面的骨头 = 胫骨;
        bones in the = Skeleton; squeezing the shoulder blades = Rhomboid muscles; muscles of the lower back right side = Erector spinae; 足底筋 = 足底腱膜; 骨盆底 = 盆底肌和会阴肌; 腹腔神经 = 腹腔丛; 腰椎的韧带 = 髂腰韧带; 膝盖的神 = 胫神经;
        """;

    /// <summary>What a first-year class looks up, as it types it: simplified, traditional, by its sound, by its initials.</summary>
    private const string Taught = """
        足三里 足三里 zusanli zsl; 三阴交 三陰交 sanyinjiao syj; 合谷 合谷 hegu hg; 内关 內關 neiguan ng; 外关 外關 waiguan wg; 列缺 列缺 lieque lq; 尺泽 尺澤 chize cz; 少商 少商 shaoshang ss; 曲池 曲池 quchi qc; 迎香 迎香 yingxiang yx;
        地仓 地倉 dicang dc; 颊车 頰車 jiache jc; 天枢 天樞 tianshu ts; 梁丘 梁丘 liangqiu lq; 丰隆 豐隆 fenglong fl; 内庭 內庭 neiting nt; 公孙 公孫 gongsun gs; 阴陵泉 陰陵泉 yinlingquan ylq; 血海 血海 xuehai xh; 神门 神門 shenmen sm;
        后溪 後谿 houxi hx; 天宗 天宗 tianzong tz; 听宫 聽宮 tinggong tg; 攒竹 攢竹 cuanzhu cz; 肺俞 肺俞 feishu fs; 膈俞 膈俞 geshu gs; 肾俞 腎俞 shenshu ss; 大肠俞 大腸俞 dachangshu dcs; 委中 委中 weizhong wz; 承山 承山 chengshan cs;
        昆仑 崑崙 kunlun kl; 至阴 至陰 zhiyin zy; 涌泉 湧泉 yongquan yq; 太溪 太谿 taixi tx; 照海 照海 zhaohai zh; 曲泽 曲澤 quze qz; 支沟 支溝 zhigou zg; 翳风 翳風 yifeng yf; 丝竹空 絲竹空 sizhukong szk; 率谷 率谷 shuaigu sg;
        风池 風池 fengchi fc; 肩井 肩井 jianjing jj; 环跳 環跳 huantiao ht; 阳陵泉 陽陵泉 yanglingquan ylq; 悬钟 懸鐘 xuanzhong xz; 太冲 太衝 taichong tc; 期门 期門 qimen qm; 腰阳关 腰陽關 yaoyangguan yyg; 大椎 大椎 dazhui dz; 百会 百會 baihui bh; 水沟 水溝 shuigou sg; 关元 關元 guanyuan gy; 膻中 膻中 danzhong dz; 印堂 印堂 yintang yt;
        颞骨 顳骨 niegu ng; 下颌骨 下頜骨 xiahegu xhg; 寰椎 寰椎 huanzhui hz; 骶骨 骶骨 digu dg; 肩胛骨 肩胛骨 jianjiagu jjg; 锁骨 鎖骨 suogu sg; 肱骨 肱骨 gonggu gg; 桡骨 橈骨 raogu rg; 髋骨 髖骨 kuangu kg; 腓骨 腓骨 feigu fg; 胫骨 脛骨 jinggu jg; 髌骨 髕骨 bingu bg;
        膝关节 膝關節 xiguanjie xgj; 前交叉韧带 前交叉韌帶 qianjiaocharendai qjcrd; 椎间盘 椎間盤 zhuijianpan zjp; 胸锁乳突肌 胸鎖乳突肌 xiongsuorutuji xsrtj; 咬肌 咬肌 yaoji yj; 斜方肌 斜方肌 xiefangji xfj; 背阔肌 背闊肌 beikuoji bkj; 胸大肌 胸大肌 xiongdaji xdj; 三角肌 三角肌 sanjiaoji sjj; 肱二头肌 肱二頭肌 gongertouji getj;
        臀大肌 臀大肌 tundaji tdj; 股四头肌 股四頭肌 gusitouji gstj; 缝匠肌 縫匠肌 fengjiangji fjj; 腓肠肌 腓腸肌 feichangji fcj; 跟腱 跟腱 genjian gj; 食管 食管 shiguan sg; 十二指肠 十二指腸 shierzhichang sezc; 阑尾 闌尾 lanwei lw; 胆囊 膽囊 dannang dn; 喉 喉 hou h; 会厌软骨 會厭軟骨 huiyanruangu hyrg; 肾 腎 shen s;
        输尿管 輸尿管 shuniaoguan sng; 膀胱 膀胱 pangguang pg; 睾丸 睪丸 gaowan gw; 卵巢 卵巢 luanchao lc; 甲状腺 甲狀腺 jiazhuangxian jzx; 二尖瓣 二尖瓣 erjianban ejb; 颈内动脉 頸內動脈 jingneidongmai jndm; 桡动脉 橈動脈 raodongmai rdm; 大隐静脉 大隱靜脈 dayinjingmai dyjm; 乳糜池 乳糜池 rumichi rmc;
        坐骨神经 坐骨神經 zuogushenjing zgsj; 尺神经 尺神經 chishenjing csj; 迷走神经 迷走神經 mizoushenjing mzsj; 小脑 小腦 xiaonao xn; 海马 海馬 haima hm; 视网膜 視網膜 shiwangmo swm; 鼓膜 鼓膜 gumo gm;
        """;

    /// <summary>How many points each meridian has in every book.</summary>
    private static readonly (string Meridian, int Points)[] Meridians =
        [("LU", 11), ("LI", 20), ("ST", 45), ("SP", 21), ("HT", 9), ("SI", 19), ("BL", 67), ("KI", 27), ("PC", 9), ("TE", 23), ("GB", 44), ("LR", 14), ("GV", 28), ("CV", 24)];

    /// <summary>
    /// Goes through the three tables, each with its own rule: in Looked one of several names among
    /// the first three will do, in Meant one name must stand first, and in Taught one name must
    /// come for four ways of writing it. Exact checks follow, for words with their full answers,
    /// including none at all, and for names that must not turn up. A new case belongs in the table
    /// whose rule fits it.
    /// </summary>
    [Fact]
    public async Task What_people_call_a_structure_finds_it()
    {
        // Misses are gathered instead of stopping at the first, because a change in ranking can
        // help some words and harm others, and the whole list shows which.
        List<string> missed = [];
        // Entries end at a semicolon or a line break; indentation and the empty rest after a row's
        // last semicolon are dropped. Each entry needs an equals sign with a blank on both sides,
        // since pair[1] is read without a check and would throw. "calf = Triceps
        // surae/Fibula/Gastrocnemius" gives the typed word calf and, still in one piece, its three
        // names.
        foreach (var pair in Looked.Split([';', '\n'], StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries).Select(pair => pair.Split(" = ")))
        {
            // The language follows the expected name, not the typed word: "gugu = 股骨" is asked in
            // Chinese although gugu is in Latin letters. The names in the table therefore have to
            // be written as the server offers them in that language. With three suggestions asked
            // for, a right name in fourth place counts as missing.
            var offered = await server.Suggest(pair[0], Osmer.Core.Util.SideNames.HasChinese(pair[1]) ? "Chinese" : "English", 3);
            // Whole names are compared, case included: for calf, Gastrocnemius in third place is
            // enough, but gastrocnemius would not be. An empty answer has nothing in common with
            // the names either and so is a miss.
            if (!offered.Intersect(pair[1].Split('/')).Any()) missed.Add($"{pair[0]}: {string.Join(", ", offered)}");
        }

        // Written like Looked, but the right side is one name and is not split at a slash. The
        // same words may stand here once for each language: "fever = Quchi" asks in English,
        // "fever = 曲池" in Chinese. Some entries break off within a word, such as "kneec" or
        // "muscle that bends the k", so the ranking has to hold for half-typed questions too.
        foreach (var pair in Meant.Split([';', '\n'], StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries).Select(pair => pair.Split(" = ")))
        {
            // One suggestion is asked for, so the right name in second place fails. That is why
            // "knee = Knee joint" demands more here than in Looked, where it may come third.
            var first = await server.Suggest(pair[0], Osmer.Core.Util.SideNames.HasChinese(pair[1]) ? "Chinese" : "English", 1);
            // Contains looks for a whole entry of the list, not for a part of a name: for brian,
            // Brain passes and Brain stem does not.
            if (!first.Contains(pair[1])) missed.Add($"{pair[0]}, first {pair[1]}: {string.Join(", ", first)}");
        }

        // An entry is four words parted by single blanks: simplified, traditional, pinyin and
        // initials, as in "内关 內關 neiguan ng". A blank inside one of them would shift the rest, and
        // an entry of fewer than four would throw where typed[3] is read. The first word is both a
        // question and the answer expected for all four.
        foreach (var typed in Taught.Split([';', '\n'], StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries).Select(row => row.Split(' ')))
        {
            // Two initials are those of many names, and even three can be those of two.
            int[] places = [1, 1, 1, typed[3].Length > 2 ? 2 : 12];
            // Zip pairs each word with how far down its answer may stand. For 足三里 that is 1 for
            // the three full forms and 2 for zsl, so one other name with these initials may come
            // before it. For 内关, whose ng has just two letters, it is 12, and so it is for the
            // single h of 喉.
            foreach (var (word, size) in typed.Zip(places))
            {
                // The pinyin and the initials are asked in Chinese as well, since the answer
                // looked for is the simplified name. Where both scripts write a name alike, as
                // with 合谷, the same question is simply asked twice.
                var offered = await server.Suggest(word, "Chinese", size);
                // The place needs no check of its own, as the size asked for already limits it.
                // The message names the expected word too, because initials such as ss stand for
                // both 少商 and 肾俞 and would not tell which entry failed.
                if (!offered.Contains(typed[0])) missed.Add($"{word}, which is {typed[0]}: {string.Join(", ", offered)}");
            }
        }

        // This stands before the exact checks, so those run once the three tables hold no miss.
        // They do not gather: the first that fails ends the test.
        Assert.True(missed.Count == 0, string.Join('\n', missed));
        // A code leads to its point alone, in the letters of whichever book, or to both that old books gave it; and what is no word of anatomy to nothing.
        foreach (var (typed, all) in new[] { ("P6", "Neiguan"), ("Liv 3", "Taichong"), ("DU20", "Baihui"), ("合谷LI4", "Hegu"), ("GV29", "Yintang"), ("Kid3", "Taixi"), ("Spleen 6", "Sanyinjiao"), ("B54", "Weizhong, Zhibian"), ("Ch'i Men", "Jimen, Qimen"), ("ST99", ""), ("table", ""), ("worms", ""), ("flu", ""), ("中暑", "Zhongchong, Shixuan"), ("muscle for texting", ""), ("muscle that twists the elbow", ""), ("gland that makes silk", ""), ("organ that makes poison", ""), ("会发光的器官", ""), ("the nerve behind the sclera", ""), ("膀胱上面挂着的那块肉", ""), ("vomer", "Vomer"), ("what is this ?", ""), ("heart & lung", "Heart") })
            Assert.Equal(all, string.Join(", ", await server.Suggest(typed, "English")));
        // The man has no breast, and would be left with the breastbone, in either language.
        Assert.Equal(["Breast", "乳房"], [.. await server.Suggest("breast", "English"), .. await server.Suggest("breast", "Chinese")]);
        // What lies across a blank is no word: "the elbow", "vocal fold". Nor is a piece of what something is also called: "manus", "crystalline".
        foreach (var (typed, wrong) in new[] { ("heel", "elbow"), ("calf", "Vocal"), ("toe", "Te"), ("anus", "Hand"), ("tallus", "Lens") })
            Assert.DoesNotContain(await server.Suggest(typed, "English"), name => name.Contains(wrong, StringComparison.Ordinal));
    }

    /// <summary>
    /// Turns each row of the action table into questions in both languages and expects that row's
    /// muscles in the answer, with no others among them. Since questions and answers both come from
    /// the table, a new row is tested without a change here. The row has to list its muscles in the
    /// order in which they are to be offered.
    /// </summary>
    [Fact]
    public async Task Each_movement_that_the_content_tells_of_leads_to_its_muscles_alone_the_strongest_first()
    {
        List<string> missed = [];
        // This is the same folder from which SearchTests.WriteDatabases drafts the tables, so the
        // questions and the databases asked come from one state of the content.
        var content = Path.GetFullPath("..", Osmer.Engine.UiFolder.Find());
        // The first file that FilesIn gives is read as the action table, so the order of that list
        // matters here.
        foreach (var row in Osmer.Content.Tables.Table.Open("actions.csv", Osmer.Content.Parts.AskedRows.FilesIn(content)[0]).Rows)
        {
            // The order in the cell is kept, as it is part of what is tested. Split gives one
            // empty name for an empty cell, never none, so a row without muscles shows up as a
            // miss and does not pass against an empty answer.
            var muscles = row["muscles"].Split(';');
            // A cell holds several actions parted by semicolons, and each becomes a question of
            // its own. An English action must read well after "which muscle": "bends the arm"
            // would be asked as "which muscle bends the arm?". Blanks are taken out of a Chinese
            // one, so 屈 肘 would be asked as 屈肘的肌肉.
            foreach (var asked in row["action@en"].Split(';').Select(action => $"which muscle {action}?").Concat(row["action"].Split(';').Select(action => $"{action.Replace(" ", "")}的肌肉")))
            {
                // Some of them are also what a muscle is called: 呼吸的肌肉.
                var offered = await server.Suggest(asked, "English");
                // With the muscles A;B;C the answers "A, B, C" and "A" pass, while "A, B", "B, A,
                // C" and "A, B, C, D" fail. Suggest gets no size here, so its default asks for as
                // many as there are and a surplus name comes to light.
                if (!offered.SequenceEqual(muscles) && !offered.SequenceEqual(muscles[..1])) missed.Add($"{asked}: {string.Join(", ", offered)}");
            }
        }

        Assert.True(missed.Count == 0, string.Join('\n', missed));
    }

    /// <summary>
    /// Looser than the test of the movements: one of the row's organs anywhere among the
    /// suggestions is enough, whatever else is offered and in whatever order. In return it also
    /// holds the content to telling as many facts of an organ in Chinese as in English.
    /// </summary>
    [Fact]
    public async Task All_that_the_content_knows_of_an_organ_leads_to_it()
    {
        List<string> missed = [];
        var content = Path.GetFullPath("..", Osmer.Engine.UiFolder.Find());
        // The table is opened by its fixed place in the content folder, so moving or renaming it
        // has to be followed here.
        foreach (var row in Osmer.Content.Tables.Table.Open("organs.csv", Path.Combine(content, "relations", "organs.csv")).Rows)
        {
            var (chinese, english) = (row["known"].Split(';'), row["known@en"].Split(';'));
            // A difference in count is noted as a miss, and the row's facts are asked all the
            // same. With 4 facts in Chinese and 3 in English the report gives the row's organs and
            // both numbers, which can point to a fact without its translation or to a stray
            // semicolon. Equal counts say nothing about the wording.
            if (chinese.Length != english.Length) missed.Add($"{row["organs"]}: {chinese.Length} in Chinese, {english.Length} in English");
            // Each fact is put into a fixed phrase: "filters blood" would become "which organ:
            // filters blood", and a Chinese fact loses its blanks and gains 的器官 at the end. Both
            // are asked in English, so the organs column is compared with the names offered in
            // that language. No size is set, so an organ far down the list still counts.
            foreach (var asked in english.Select(known => $"which organ: {known}").Concat(chinese.Select(known => $"{known.Replace(" ", "")}的器官")))
                if (!(await server.Suggest(asked, "English")).Intersect(row["organs"].Split(';')).Any()) missed.Add($"{asked}, which is {row["organs"]}");
        }

        Assert.True(missed.Count == 0, string.Join('\n', missed));
    }

    /// <summary>
    /// Follows the two ways to a point: its code typed straight into the search, and the name
    /// suggested for that code, searched in turn. Both must put the same row first, in either
    /// language. GV ends at 28 here; GV29 is tried among the exact answers of the first test
    /// instead.
    /// </summary>
    [Theory]
    [InlineData("English")]
    [InlineData("Chinese")]
    public async Task The_code_of_a_point_leads_to_it_at_once_and_through_the_name_that_is_offered(string language)
    {
        // Counts each meridian from 1 up to its number of points: LU with 11 gives LU1 to LU11,
        // then LI starts with LI1. ToList fixes the codes, as they are gone through in the loop
        // and counted once more at the end.
        var codes = Meridians.SelectMany(line => Enumerable.Range(1, line.Points).Select(number => $"{line.Meridian}{number}")).ToList();
        List<string> missed = [];
        foreach (var code in codes)
        {
            // This is the name a person would see first after typing the code. If none comes, the
            // empty default lets the loop go on to the next codes instead of throwing.
            var offered = (await server.Suggest(code, language, 1)).FirstOrDefault("");
            // The second search gets the suggested name and not the code, so it goes astray when
            // that name ranks the row of another point higher. FirstOf gives an empty string when
            // nothing is found, which can't equal a number that starts with Qiu_.
            var (entered, chosen) = (await server.FirstOf(code, language), await server.FirstOf(offered, language));
            // The expected number is built from the code: LU7 must give Qiu_LU7, so the letters in
            // Meridians have to match those in the content. Since chosen is compared with entered,
            // both must be that row. The message shows both rows and the suggested name, enough to
            // tell which of the two ways failed.
            if (entered != $"Qiu_{code}" || chosen != entered) missed.Add($"{code}: {entered}; by \"{offered}\": {chosen}");
        }

        // The points in Meridians, from 11 for LU to 24 for CV, add up to 361. The count is
        // checked because a meridian entered too short would just ask fewer questions and pass.
        // The second half of the pair is empty when nothing was missed and otherwise shows the
        // list.
        Assert.Equal((361, ""), (codes.Count, string.Join('\n', missed)));
    }
}

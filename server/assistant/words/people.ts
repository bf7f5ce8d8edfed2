// Whom somebody speaks of: by a first name, as one of the family, or by a title.
import { spelled } from './spelling.ts';

const listed = (words: string) => new Set(words.trim().split(/\s+/).map(spelled));

export const givenNames = listed(`
  ابو حیدر کرار جاسم جعفر قاسم سجاد عقیل خالد عمار فیصل کریم خلیل سلمان عبدالله عبود ماجد نبیل سمیر ولید طارق ستار رحیم شاکر هاشم یحیی
  علی محمد ممد حسین حسن رضا مهدی امیر احمد محمود سعید حمید مجید مسعود ناصر ابراهیم عباس اکبر اصغر جواد کاظم هادی یاسر آرش کامران بهرام
  بهروز فرهاد فرشید داریوش سیاوش کیوان پیمان نیما سینا پویا پارسا آرمان ایمان مرتضی مصطفی مجتبی یوسف یونس صادق محسن وحید نوید هومن کوروش بابک شهرام سیامک
  کیان آرین آرتین کیارش سامان مهران مهرداد بهزاد بهنام فرزاد شاهین رامین مازیار عرفان سهیل علیرضا محمدرضا حمیدرضا غلامرضا امیرحسین امیرعلی
  ali reza بارسا amir parsa hossein mohammad
  زهرا فاطمه مریم مینا سارا نرگس هستی زهره زینب لیلا سمیرا سمیه مهسا مهناز شهناز پریسا الهام الناز نازنین نسرین نسترن شیما شیرین
  فرزانه فریبا ندا نگار هانیه یاسمن آیدا ملیکا ریحانه معصومه طاهره اکرم اعظم منصوره مرضیه طیبه صدیقه عاطفه فائزه آزاده آزیتا
  ماندانا آناهیتا کیمیا شهین مهین پروین mina sara
  سعاد خدیجه رقیه حنان بشری رباب نادیه ساجده
  لیلی هدی رنا دینا رانیا سلمی ساره یاسمین امینه عائشة نیلوفر شقایق آتنا بهاره ساناز فرناز گلناز سولماز تینا هلیا آرمین شایان ماهان سروش فرشاد جمشید منوچهر خسرو اسماعیل یعقوب جمال منصور کاوه پوریا حامد یاسین بلال سامی رامی فادی انس leila layla laila samira sarah fatima fatemeh sophie emma emily daniel leo zara chloe olivia noah liam mia ava ella sofia sophia isabella charlotte amelia harry george william henry oliver charlie thomas benjamin alex alexander aaron ethan lucas matthew michael mike joseph peter paul robert steven stephen andrew nicholas chris kevin brian jason ryan nathan samuel zoe hannah jessica rachel rebecca katie megan karen linda susan julia maria helen claire jane nora lucy laura lisa anna kate ahmad ahmed hassan hasan mehdi mahdi saeed omar omid david john tom jack james
  آیلین آوا پرنیان ترنم تارا ثنا ثمین حنانه راضیه رکسانا روژان رومینا ژاله ژینا سمانه سیما شهلا شهره شیوا صبا طناز غزاله فهیمه کتایون گیتا گیتی لادن مائده محدثه مهتاب مهدیه مهدیس مهرنوش مهشید مهلا میترا نجمه نوشین نیایش هاله هلن یگانه پریناز پگاه الهه المیرا
  آبتین آریا ارسلان ارشیا اشکان افشین ایلیا باربد بنیامین پدرام پرهام پژمان حسام دانیال رادین روزبه سبحان سپهر سهراب شروین شهریار طاها عادل فریدون کیانوش ماکان مهیار میثم نریمان هیراد هوشنگ یاشار فطومة علاوي رغد أيمن بشار نرجس narges hasti maryam zahra`);
const relatives = listed(`
  رجلي زوجي زوجتي مرتي حرمتي باجناق باجناقم جاری جاریم خواهرزن خواهرزنم برادرزن برادرزنم خواهرشوهر خواهرشوهرم برادرشوهر برادرشوهرم پدرزن پدرزنم مادرزن مادرزنم پدرشوهر
  پدرشوهرم مادرشوهر مادرشوهرم پسرعمو پسرعموم دخترعمو دخترعموم پسرخاله پسرخالم دخترخاله دخترخالم پسردایی پسرداییم دختردایی دخترداییم پسرعمه پسرعمم
  دخترعمه دخترعمم خواهرزاده خواهرزادم برادرزاده برادرزادم داماد دامادم عروسم آبجی آبجیم رفیق رفیقم هم‌کلاسی هم‌کلاسیم هم‌اتاقی هم‌اتاقیم
  ننه ننم بیبی آقاجون مامانبزرگ مامانبزرگم بابابزرگ بابابزرگم مادر مادرم پدر پدرم مادربزرگ مادربزرگم پدربزرگ پدربزرگم مامان مامانم بابا بابام داداش داداشم خواهرم برادرم پسرم دخترم همسرم شوهرم خانمم زنم عمو عموم عمه دایی داییم خاله خالم مادربزرگ پدربزرگ صابخونه صاحبخونه صاحبخانه مشتری دوست دوستم همکار همکارم همسایه همسایمون
  برادر خواهر brother sister father mother dad mum mom uncle aunt cousin أخي أختي أبي أمي عمي خالي خالتي اخوي اخوية اختي
  mummy mommy mam mammy mama daddy papa gran granny nana grandma grandmother grandpa grandad granddad grandfather auntie aunty bro sis son
  parents folks daughter nephew niece husband wife hubby friend mate pal buddy neighbour neighbor colleague coworker flatmate roommate landlord landlady
  والدي والدتي بابا ماما يمه جدي جدتي ستي تيتا جدو عمتي خالتو أخويا خويا ابني بنتي جوزي مراتي صاحبي صديقي صديقتي رفيقي جاري جارنا جارتي جارتنا
  مادرکلان پدرکلان بیادر بیادرم کاکا کاکایم مامایم خیاشنه`);
/** "هستي" is هستی, whoever typed it. */
export const isGivenName = (word: string): boolean => givenNames.has(word) || givenNames.has(spelled(word));
/** Who speaks. */
export const isSelf = (word: string): boolean =>
  /^(?:من|بنده|خودم|me|myself|mine|i|أنا|انا|آني|أني|اني|روحي|نفسي|حالي)$/i.test(word);
export const isRelative = (word: string): boolean => relatives.has(word);
export const isTitle = (word: string): boolean => /^(?:ام|خانم|خانوم|آقای|اقای|دکتر|مهندس|mrs?|miss)$/i.test(word);
/** Who speaks, one of the family or a first name. */
export const isPerson = (word: string): boolean =>
  isSelf(word) || isRelative(spelled(word)) || isGivenName(spelled(word.toLowerCase()));

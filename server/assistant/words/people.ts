// Whom somebody speaks of: by a first name, as one of the family, or without saying who.
import { spelled } from './spelling.ts';

const listed = (words: string) => new Set(words.trim().split(/\s+/).map(spelled));

const men = listed(`
  ابو حیدر کرار جاسم جعفر قاسم سجاد عقیل خالد عمار
  علی محمد ممد حسین حسن رضا مهدی امیر احمد محمود سعید حمید مجید مسعود ناصر ابراهیم عباس اکبر اصغر جواد کاظم هادی یاسر آرش کامران بهرام
  بهروز فرهاد فرشید داریوش سیاوش کیوان پیمان نیما سینا پویا پارسا آرمان ایمان مرتضی مصطفی مجتبی یوسف یونس صادق محسن وحید نوید هومن کوروش بابک شهرام سیامک
  ali reza بارسا amir parsa hossein mohammad`);
const women = listed(`
  زهرا فاطمه مریم مینا سارا نرگس هستی زهره زینب لیلا سمیرا سمیه مهسا مهناز شهناز پریسا الهام الناز نازنین نسرین نسترن شیما شیرین
  فرزانه فریبا ندا نگار هانیه یاسمن آیدا ملیکا ریحانه معصومه طاهره اکرم اعظم منصوره mina sara
  نرجس narges hasti maryam zahra`);
const relatives = listed(`
  باجناق باجناقم جاری جاریم خواهرزن خواهرزنم برادرزن برادرزنم خواهرشوهر خواهرشوهرم برادرشوهر برادرشوهرم پدرزن پدرزنم مادرزن مادرزنم پدرشوهر
  پدرشوهرم مادرشوهر مادرشوهرم پسرعمو پسرعموم دخترعمو دخترعموم پسرخاله پسرخالم دخترخاله دخترخالم پسردایی پسرداییم دختردایی دخترداییم پسرعمه پسرعمم
  دخترعمه دخترعمم خواهرزاده خواهرزادم برادرزاده برادرزادم داماد دامادم عروسم آبجی آبجیم رفیق رفیقم هم‌کلاسی هم‌کلاسیم هم‌اتاقی هم‌اتاقیم
  مامانبزرگ مامانبزرگم بابابزرگ بابابزرگم مادر مادرم پدر پدرم مادربزرگ مادربزرگم پدربزرگ پدربزرگم مامان مامانم بابا بابام داداش داداشم خواهرم برادرم پسرم دخترم همسرم شوهرم خانمم زنم عمو عموم عمه دایی داییم خاله خالم مادربزرگ پدربزرگ صابخونه صاحبخونه صاحبخانه مشتری دوست دوستم همکار همکارم همسایه همسایمون`);
const somebody = listed('خانمه آقاهه اقاهه یارو طرف بنده‌خدا');

export const isGivenName = (word: string): boolean => men.has(word) || women.has(word);
export const isMansName = (word: string): boolean => men.has(word);
export const isRelative = (word: string): boolean => relatives.has(word);
/** "به این خانمه" says neither who nor what for. */
export const isSomebody = (word: string): boolean => somebody.has(word);
export const isTitle = (word: string): boolean => /^(?:خانم|خانوم|آقای|اقای|دکتر|مهندس|mrs?|miss)$/i.test(word);

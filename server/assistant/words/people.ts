// Whom somebody speaks of: by a first name, as one of the family, or by a title.
import { readFileSync } from 'node:fs';
import { spelled, wordSet } from './spelling.ts';

/**
 * Read once, synchronously, when the module loads, so a missing file makes the import itself fail.
 * Any whitespace parts the names, and each is stored as `spelled` leaves it, which is why
 * `isGivenName` spells its word before looking it up.
 */
export const givenNames = wordSet(readFileSync(new URL('given-names.txt', import.meta.url), 'utf8'));
const relatives = wordSet(`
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
export const isGivenName = (word: string): boolean => givenNames.has(spelled(word).replace(/(?<=ا)ء$/u, ''));
/** Who speaks. */
export const isSelf = (word: string): boolean =>
  /^(?:من|بنده|خودم|me|myself|mine|i|أنا|انا|آني|أني|اني|روحي|نفسي|حالي)$/i.test(word);
/**
 * Expects a word that has already been through `spelled`, as `isPerson` passes it; the word is not
 * normalized here.
 */
export const isRelative = (word: string): boolean => relatives.has(word);
/**
 * Tests the whole word as given, in any case: "Mr" and "mrs" match, "Mr." with its dot does not. A
 * title alone does not satisfy `isPerson`.
 */
export const isTitle = (word: string): boolean => /^(?:ام|خانم|خانوم|آقای|اقای|دکتر|مهندس|mrs?|miss)$/i.test(word);
/** Who speaks, one of the family or a first name. */
export const isPerson = (word: string): boolean =>
  isSelf(word) || isRelative(spelled(word)) || isGivenName(spelled(word.toLowerCase()));

// Small words of Arabic whose meaning shows only beside the others: "لو" is "if" or "or", "بعد" "after" or "still".
import { withoutArticle } from '../words/endings.ts';
import { spelled, type Word, wordSet } from '../words/spelling.ts';
import { arabicVerb } from './arabic-verbs.ts';

const [other, without, will, goes, still, left, what, not, or, either, only] = [
  ...['غير', 'عدا', 'رح', 'راح', 'بعد', 'باقي', 'ما', 'لم', 'لو', 'أم', 'قد'],
].map(spelled) as [string, string, string, string, string, string, string, string, string, string, string];

/** "كم نطلبه بعد", "بعد في قسط": nothing follows that comes later. */
const behindStill = new Set(['في', 'على', 'عليه', 'عليها', 'عليهم', 'علينا', 'يعني', 'شي', 'منه', 'منها'].map(spelled));

const pay = /^(?:دفع|سدد)/;
const loans = wordSet('قرض قرضا سلف سلفة دين دينا');
const lending = spelled('إقراض');
const [credit, charge] = ['رصيد', 'شارژ'].map(spelled) as [string, string];
const [list, bill] = ['قائمة', 'فاتورة'].map(spelled) as [string, string];
const [books, which] = ['كتب', 'أي'].map(spelled) as [string, string];
const asked = wordSet('شهر يوم حساب أسبوع محل سنة');
const amounting = wordSet('قدره قدرها');
const knowing = wordSet('أعرف نعرف أشوف نشوف تخبرني تقولي');
const toUs = wordSet('لي لنا إلنا');
const gaveUs = spelled('دفعلي');
const own = spelled('عندنا');
const ofOurs = wordSet('مالتنا مالنا مالتي تبعنا تبعي حقنا');
const home = spelled('بيت');
const fees = spelled('رسوم');
const schools = wordSet('مدرسة جامعة روضة حضانة مدارس');
const supposing = wordSet('إذا لو إن');
const wage = /^(?:ال)?(?:راتب|معاش)/;
const received = spelled('استلمت');
const payment = spelled('دفع');
const beforePayment = wordSet('موعد وقت تاريخ يوم موعدي');
const gold = spelled('طلامون');
const lira = /^(?:ال)?لیر(?:ه|ات|تین)$/;
const golden = /^(?:ال)?ذهب(?:یه)?$/;
const ourGold = /^ذهب(?:نا|ی)$/;
const measures = wordSet('قيمة سعر وزن كمية غرام غرامات كل من نبيع بعنا بيع عدنا عندنا');
/** "اكو فلوس؟" asks what "عندنا فلوس؟" does. */
const thereIs = wordSet('اكو ماكو يوجد هناك فيه');
const inIt = spelled('في');
const moneys = wordSet('فلوس كاش مصاري نقد نقود مال رصيد');
/** "أبو حسين" and "ابن عمي" are somebody, and no water. */
const relations = wordSet('أبو ابن');
const somebody = spelled('شخص');
const uncles = wordSet('عمي خالي');
const cousin = spelled('پسرعمو');
const enough = /^(?:ال)?(?:کاف|[یت]کف)/;
const whoever = wordSet('منو مين من منين');
const toOurselves = /(?:نا|نی|لی)$/;
const forUs = wordSet('عني عنا عنه بدالي بدالنا مكاني');
const lentUs = spelled('سلفني');
const exchanged = /^(?:بدل|صرف|حول)/;
const currencies = wordSet('دولار يورو دينار درهم ليرة');
const exchange = /^(?:(?:ال)?صراف|طلع|صار)/;
const soldIt = spelled('بعت');
const ofIts = wordSet('تاريخه تاريخها');
const due = spelled('استحقاقه');
const rides = wordSet('باص حافلة خط نقل توصيل سيارة');
/** "قائمة الغاز" is a bill, "قائمة بمصاريفنا" a list. */
const billed = wordSet('غاز كهرباء كهربا ماء مياه نت إنترنت تلفون موبايل هاتف جوال');

const isHandedOver = (word: string) => {
  const verb = arabicVerb(word);
  return verb?.isPast === true && verb.isOurs && verb.marks.some((mark) => mark === 'gave' || mark === 'lent');
};

/** What the word at that place says there. */
function meantAt(words: readonly string[], at: number): string {
  const [word, next = '', afterNext = ''] = words.slice(at);
  const before = words[at - 1] ?? '';
  const isDone = (verb: string) => arabicVerb(verb)?.isPast === true && !arabicVerb(verb)!.hasObject;
  // "غيّر" changes something, "غير البنزين" leaves it out.
  if (word === other && at > 0) return without;
  if ((word === will || word === goes) && arabicVerb(next)?.isPast === false) return only;
  // "لم تُصنف بعد" is "not yet".
  if (word === still && words.slice(0, at).some((one) => one === not || one === what)) return only;
  if (word === still && (next === '' || behindStill.has(next))) return left;
  if (word === still && next === what && isDone(afterNext)) return only;
  if (word === what && isDone(next)) return not;
  // "كم يبقى لو اشترينا سيارة" supposes something, "اكثر لو اقل" asks which.
  if (word === or && at > 0 && !isDone(next)) return either;
  if (word === credit && billed.has(withoutArticle(next))) return charge;
  // "أخذت بارسا للدكتور ودفعت" took him there.
  if (arabicVerb(word!)?.marks[0] === 'got' && words.slice(at).some((one) => pay.test(one))) return only;
  // "الليرة الذهبية" is a coin.
  if (lira.test(word!) && golden.test(next)) return 'سکه';
  if (golden.test(word!) && lira.test(words[at - 1] ?? '')) return only;
  // "قيمة ذهبنا" is about gold, "ذهبنا إلى" about a way.
  if (ourGold.test(word!) && measures.has(words[at - 1] ?? '')) return gold;
  // "رسوم المدرسة"
  if (word === fees && schools.has(withoutArticle(next))) return 'شهریه';
  // "الذهب مالتنا" is what we hold.
  if (ofOurs.has(word!) && /^(?:ال)?(?:ذهب|دهب|دولار|یورو|عملات)/.test(words[at - 1] ?? '')) return own;
  // "برا البيت" is out, and speaks of no home.
  if (withoutArticle(word!) === home && words[at - 1] === 'بیرون') return only;
  // "مكافأة قدرها عشرة ملايين" is so much.
  if (amounting.has(word!)) return only;
  const verb = arabicVerb(word!);
  // "أقدر أعرف كم" only asks politely.
  if ((verb?.marks.includes('can') || /^[انت][کگ]در$/.test(word!)) && knowing.has(next)) return only;
  // "أخذ أمير راتبه"
  if ((verb?.marks.includes('got') || word === 'اخذ') && words.slice(at + 1).some((one) => wage.test(one)))
    return received;
  // "أريد أن أعرف إذا دفعنا" supposes nothing.
  if (supposing.has(word!) && knowing.has(words[at - 1] ?? '')) return only;
  // "دفع رضا لي مليونًا"
  const isForUs = words.slice(at + 1, at + 4).some((one) => toUs.has(one));
  if (verb?.marks.includes('gave') && !verb.isOurs && verb.isPast && isForUs) return gaveUs;
  // "مليون على كتب المدرسة" writes nothing.
  if (word === books && at > 0 && !next.startsWith('شیک')) return 'کتاب';
  // In Iraq "يا شهر" is "which month".
  if (word === 'یا' && asked.has(next)) return which;
  // "موعد دفع الإيجار" tells of no payment yet.
  if (word === payment && beforePayment.has(words[at - 1] ?? '')) return only;
  if (word === list && billed.has(withoutArticle(next))) return bill;
  if (
    (thereIs.has(word!) || (word === inIt && (at === 0 || before === 'هل'))) &&
    moneys.has(next) &&
    !enough.test(afterNext)
  )
    return own;
  if (relations.has(word!) && next !== '') return somebody;
  if (relations.has(before) && uncles.has(word!)) return cousin;
  // "منو حولنا فلوس"
  if (whoever.has(before) && verb?.marks.includes('transfers') && toOurselves.test(word!)) return gaveUs;
  // "مينا دفعت عنا" leaves a debt.
  if (pay.test(word!) && forUs.has(next)) return lentUs;
  // "بدلت 100 دولار وطلعلي 15 مليون"
  const isChange = word!.startsWith('بدل') || words.some((one) => exchange.test(one));
  if (verb?.isPast && exchanged.test(word!) && currencies.has(afterNext) && isChange) return soldIt;
  if (ofIts.has(word!) && /^\d/.test(next)) return due;
  // "باص المدرسة"
  if (rides.has(withoutArticle(word!)) && schools.has(withoutArticle(next))) return 'سرویس';
  // "انطيت أخوي مليون يرجعها بعد شهر" lends it.
  if (verb?.marks.includes('gaveBack') && !verb.isPast && words.slice(0, at).some(isHandedOver))
    return words.some((one) => loans.has(one) || arabicVerb(one)?.marks.includes('lent')) ? only : lending;
  // "أعطيت مينا قرض مليون" lends it, "دفعت القرض" pays back.
  const isGiven = words.some((one) => arabicVerb(one)?.marks.includes('gave') && !pay.test(one));
  if (loans.has(word!) && isGiven) return lending;
  return word!;
}

/** @param phraseAt how many words the phrase has that begins there: it says what it says */
export function inContext(words: readonly Word[], phraseAt: (at: number) => number): readonly Word[] {
  const said = words.map(({ word }) => word);
  let ofPhrase = 0;
  return words.map((one, at) => {
    ofPhrase = Math.max(ofPhrase - 1, phraseAt(at));
    return ofPhrase > 0 ? one : { ...one, word: meantAt(said, at) };
  });
}

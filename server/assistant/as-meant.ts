// A sentence is understood twice: as it was typed, with all that it says, and in the plain words of what it sounds like. Which of
// the two is answered?

import type { AppLanguage } from '#core/model/language.ts';
import { isForeignPrice } from './foreign-price.ts';
import { meantBy, plainlyPut, type Said } from './meant.ts';
import { isTold } from './plain/going-on.ts';
import { isUsualFor } from './plain/usual.ts';
import type { Meant } from './plain/ways.ts';
import { languageOf } from './reading.ts';
import { isAnswered, leadsToForm, type Outcome, type Talk } from './talk.ts';
import { inForeignMoney } from './tools/proposing.ts';
import { readFor } from './understand.ts';
import { isAskedIn } from './words/asking.ts';
import { isAnd } from './words/numbers.ts';
import { isGivenName } from './words/people.ts';

/** So surely heard, it counts whatever else was understood. */
const certain = 0.8;
/** Without an amount these are no news. */
const ofMoney = /^t\.(?:expense|income|transfer|lent|borrowed)$/;
/** Of these the plain words tell exactly what is asked. */
const exact = /^(?:cheque\.cashed|ow(?:ed|ing)\.when|owed\.back|loan\.left_count|goal\.on_time|plan\.afford)$/;
/** So surely it has to be heard to count more than what else was understood. */
const surely = 0.6;
/** So surely to help who is not understood otherwise. */
const likely = 0.45;

/** "نون دیروز رو ۹۵ هزار تومن کن" changes what is recorded, though it sounds like one more purchase. */
const setsSum = /\s(?:رو|را)\s(?:به\s)?[\d۰-۹][^،,]*(?<!ثبت|وارد|اضافه|یادداشت)\s(?:ب?کن|کنید)[.!]?$/u;

const clarityOf = ({ share, clarity }: Said) => share * clarity;
const isAsked = (question: string) => /[؟?]\s*$/.test(question);

const isWrittenDown = (outcome: Outcome) => outcome.answer?.action !== undefined || leadsToForm(outcome);

/** Nothing is written down for who asks. */
export const isGood = (outcome: Outcome, question: string) => {
  const { answer, choose } = outcome;
  return answer !== undefined && !choose && !answer.isAsking && !(isWrittenDown(outcome) && isAsked(question));
};

/** "«اینترنت خانه قطع» ثبت نشده است" */
const missing =
  /^(?:خرجی|واریزی‌ای|وام یا قسطی|«[^»]*») .*ثبت نشده|^[^«،]*درآمدی ثبت نشده|چیزی با نام «[^»]*» ثبت ن|پیدا نکردم|^لا .*مسجّل|^لم أجد|^(?:No|Nothing) .*recorded|could not find/;
export const isMissing = ({ answer }: Outcome) => missing.test(answer?.text ?? '');

/** How much an answer passes over: "«لوازم» جداگانه ثبت نشده" says so, and "پاییز ۲۳۶ میلیون خرج کردی" names nothing. */
const strays =
  /جداگانه ثبت ن|(?:به|با) نام «[^»]*» ثبت ن|^«[^»]*» ثبت ن|پیدا نکردم|غير مسجّل على حدة|not recorded separately/;
const passedOver = ({ answer }: Outcome, { marks }: Meant) => {
  const text = answer?.text ?? '';
  return (strays.test(text) ? 1 : 0) + (marks.what && /^[^«]*خرج (?:کردی|می‌کنی)/.test(text) ? 1 : 0);
};

/** What changes the figure, however a question is put. */
const decisive = new Set(
  'least mean byDay byWeekday byMonth byYear perTime previous without omit above below share which bounced'.split(' '),
);

/** "پارسال چقدر دادیم براش؟" speaks of something, and nobody knows of what; nor what was "not spent". */
const ofIt = /(?<!\p{L})(?:براش|واسش|برایش|همونو?|اونو|خرج نکرد(?:م|یم))(?!\p{L})/u;

/** "کمتر از میانگین بود؟" is more than whether it was less. */
function saysAll(listener: Talk['listener'], plain: string, question: string): boolean {
  const marksOf = (text: string) => readFor(listener, text).heard.flatMap(({ marks }) => marks);
  const said = new Set(marksOf(plain));
  return marksOf(question).every((mark) => !decisive.has(mark) || said.has(mark));
}

/** "أربعة وعشرون مليوناً", of which the ear knew "أربعة مليوناً" only. */
function withWholeAmount(listener: Talk['listener'], said: Said, question: string): Said {
  const { amounts, words, text } = readFor(listener, question);
  const heard = said.marks.amount?.split(/\s+/) ?? [];
  const whole = amounts
    .map(({ from, to }) => text.slice(words[from]!.from, words[to - 1]!.to))
    .find((amount) => heard.length > 0 && heard.every((word) => amount.split(/\s+/).includes(word)));
  return whole ? { ...said, marks: { ...said.marks, amount: whole } } : said;
}

const amountsIn = (listener: Talk['listener'], text: string) => readFor(listener, text).amounts.length;

/** The same is written down, and called shorter: "میوه و سبزی" and no "میوه و سبزی خونه", but "عروسک برای تولد" and "شهریه‌ی ترم زمستون" remain. */
function isTidier({ answer: plain }: Outcome, { answer: own }: Outcome, { doubtful }: Said): boolean {
  const [said, typed] = [plain?.action, own?.action];
  if (said?.type !== 'create_transaction' || typed?.type !== said.type || own?.next) return false;
  const [title, plainTitle] = [typed, said].map(({ fields }) => fields?.[0]?.value.split(' ') ?? []);
  const isSame =
    ['kind', 'amount', 'accountId', 'categoryId'].every((key) => said.payload[key] === typed.payload[key]) &&
    String(said.payload.dateIso).slice(0, 10) === String(typed.payload.dateIso).slice(0, 10);
  const isFor = title!.slice(1, -1).some((word) => /^(?:برای|واسه|برا)$/.test(word));
  const isLost = title!.some((word) => doubtful.includes(word) && !plainTitle!.includes(word));
  // "مایع ظرفشویی و پودر"
  const isPart = title!.some(
    (word, at) => isAnd(title![at - 1] ?? '') && !plainTitle!.includes(word) && !isGivenName(word),
  );
  const isWithoutShop = title!.join(' ').startsWith(`${plainTitle!.join(' ')} از `);
  return (
    isSame && (isWithoutShop || (!isFor && !isLost && !isPart && plainTitle!.every((word) => title!.includes(word))))
  );
}

/** "«همسایه» را پیدا نکردم" stands if that may be what the question is about. Of Arabic dialects few words are known. */
function isUnknown({ understood }: Outcome, said: Said, written: AppLanguage): boolean {
  const { form, marks, doubtful } = said;
  // What was bought may be called anything.
  if (form.startsWith('t.')) return false;
  const spender = form.startsWith('spent.') && marks.who ? marks.who.split(' ') : [];
  const inDoubt = written === 'ar' ? spender : [...doubtful, ...spender];
  return inDoubt.some((word) => understood?.left.some((left) => left.includes(word)));
}

/** "با نرگس حساب‌ها را مرتب می‌کنیم، این ماه چقدر خرج شد؟" asks for no share of Narges: she stands in a remark. */
function isNarrowed(listener: Talk['listener'], { marks }: Said, question: string): boolean {
  const wordsOf = (part: string) => part.split(/[\s،,.؛؟?!]+/);
  const marked = new Set(Object.values(marks).flatMap(wordsOf));
  const { words, pieces, times, text } = readFor(listener, question);
  const clauses = text.split(/[،,.؛؟?!]/).map(wordsOf);
  const isRemark = (clause: readonly string[]) => clause.length > 3 && !clause.some((word) => marked.has(word));
  const beside = new Set(clauses.filter(isRemark).flat());
  const isBeside = ({ from, to }: { readonly from: number; readonly to: number }) =>
    words.slice(from, to).every((word) => beside.has(text.slice(word.from, word.to)));
  return marked.size > 0 && [...pieces, ...times].some(isBeside);
}

/** Whether what was typed was understood as a question of that form, or goes on with what was answered. */
function isOfForm(said: Said, written: AppLanguage, own: Outcome): boolean {
  const isNews = isTold(said.form);
  const isGoingOn = own.said !== undefined && own.said.length > 0 && (isNews || clarityOf(said) < certain);
  if (isGoingOn || (said.isAfterNews && said.goesOn)) return true;
  // What was bought is well understood as it was typed, in Arabic nothing else that is told.
  const isForeign = isNews && said.form !== 't.expense' && written === 'ar' && clarityOf(said) > surely;
  return !isForeign && isUsualFor(said.form, own.intent);
}

/** Whether the plain words count more than what was understood otherwise. */
function isHeard(said: Said, written: AppLanguage, own: Outcome): boolean {
  // "گزارش ماه را چطور بفرستم" only sounds like a question on the month.
  if (own.intent?.startsWith('help: ')) return clarityOf(said) > certain;
  const isOther = said.share > certain && !isOfForm(said, written, own);
  return clarityOf(said) > surely || isOther || isMissing(own);
}

/** "convert 150 usd to toman" only sounds like something bought. */
const isNoise = (said: Said, written: AppLanguage) =>
  ofMoney.test(said.form) && (!said.marks.amount || (clarityOf(said) < surely && written === 'en'));

/** What was told is written down as it was typed, and called as it is called in plain words. */
function wellCalled(said: Said, written: AppLanguage, own: Outcome, plainly: () => Outcome): Outcome {
  const isClear = clarityOf(said) > likely && said.doubtful.length < 3 && written !== 'ar';
  const plain = isClear && isTold(said.form) && own.answer?.action ? plainly() : undefined;
  return plain && isTidier(plain, own, said)
    ? { ...own, answer: { ...own.answer!, action: plain.answer!.action! } }
    : own;
}

export function asMeant(
  { turns, listener }: Pick<Talk, 'turns' | 'listener'>,
  question: string,
  typed: () => Outcome,
  inPlainWords: (question: string) => Outcome,
): Outcome {
  const { amounts, ...read } = readFor(listener, question);
  if (isForeignPrice({ amounts, ...read }) && !isAskedIn(question)) {
    const own = typed();
    const isInTomans =
      own.answer?.action?.type === 'create_transaction' && amounts.every(({ rials }) => rials === null);
    return isWrittenDown(own) && !isInTomans
      ? own
      : { answer: inForeignMoney(listener.basis), layer: own.layer, reason: 'matched', intent: 'record_expense' };
  }
  const { language, names } = listener.hearing;
  const written = languageOf(question, language);
  const heard = meantBy(question, turns);
  const said = heard && withWholeAmount(listener, heard, question);
  const plain = said && clarityOf(said) > likely ? plainlyPut(said, language, names) : undefined;
  const isNews = said !== undefined && isTold(said.form);
  if (!said || !plain || (isNews ? isAsked(question) : !said.goesOn && ofIt.test(question))) return typed();
  // Who corrects what was told corrects it in the words that were typed.
  const plainly = () => ({ ...inPlainWords(plain), ...(!isNews && { plain }) });
  const isOneQuestion = !/چند.*چند|چقد.*چقد/.test(question);
  if (exact.test(said.form) && isOneQuestion && said.share > certain && clarityOf(said) > surely) {
    const meant = plainly();
    if (isGood(meant, question) && !isMissing(meant)) return meant;
  }

  const own = typed();
  // Which of two things happened is asked of who told it, unless it sounds like one of them.
  const isWay = own.choose?.options.every(({ id }) => id === 'hazine' || id === 'daramad');
  if ((isNews && own.choose && !isWay) || (!isAnswered(own) && isUnknown(own, said, written))) return own;
  if (isNews && own.intent === 'edit' && setsSum.test(question)) return own;
  const isOwnGood = isGood(own, question);
  const isUsual = isOfForm(said, written, own);
  const isBeside =
    !isNews && !said.goesOn && said.share > surely && !isWrittenDown(own) && isNarrowed(listener, said, question);
  const isEnough = isNews || (own.said?.length ?? 0) > 0 || (passedOver(own, said) === 0 && !isBeside);
  if (isUsual && own.answer?.isAsking) return own;
  if (isUsual && isOwnGood && isEnough) return wellCalled(said, written, own, plainly);
  if (!saysAll(listener, plain, question)) return own;
  const isWhole = said.marks.amount !== undefined || amountsIn(listener, question) <= amountsIn(listener, plain);
  if (isOwnGood ? !isWhole || !(isBeside || isHeard(said, written, own)) : isNoise(said, written)) return own;
  const meant = plainly();
  if (!isGood(meant, question) || (isMissing(meant) && !isMissing(own))) return own;
  // "آقای کریمی دو میلیون ریخت": who owes nothing gave nothing back.
  if (isNews && isWrittenDown(own) && !isWrittenDown(meant)) return own;
  return isOwnGood && isUsual && !isBeside && passedOver(own, said) <= passedOver(meant, said) ? own : meant;
}

// "دوتا چی؟", "تا عید میده", "مبلغش رو بکن ۲۰۰", "برگشت هم ۲۳۰ شد": what was said before, said anew in full with one thing changed or added.
import { dayMs } from '#core/model/day-number.ts';
import { toLatinDigits } from '#core/model/format.ts';
import { jalaliMonthNames, yearMonthOf } from '#core/model/jalali.ts';
import { byName } from '../named.ts';
import { isAccount, type Reading } from '../reading.ts';
import { givenAt, goingOnWith, isAnswered, type Outcome, type Spoken, type Talk } from '../talk.ts';
import { costOf, partsOf } from '../tools/cost.ts';
import { readFor } from '../understand.ts';
import { isAskedIn } from '../words/asking.ts';
import { numberAt } from '../words/numbers.ts';
import { wordsOf } from '../words/spelling.ts';
import { openForm } from './open-form.ts';
import { firstOf } from './roads.ts';
import { has, isForm, nameTold, sumsIn, typed } from './told.ts';

/**
 * The prefix may be joined, spaced or set off by a zero-width non-joiner, and all three spellings
 * have to match.
 */
const returns =
  /(?<!\p{L})(?:می\u200c?\s?ده|می\u200c?\s?دهد|بده|بدهد|بر\s?می\u200c?\s?گردون\S*|بر\s?گردون\S*|می\u200c?\s?یار\S*)(?!\p{L})/u;

/** "تا عید میده", "قرار شد آخر بهمن پس بده": when a loan just told is to come back. */
function dueOf(talk: Talk, reading: Reading): Outcome | undefined {
  const [time, ...others] = reading.times;
  // A sum or a named thing beside the time would make this a new entry, not the return date of the
  // open one.
  const isDue =
    time && others.length + reading.amounts.length + reading.pieces.length === 0 && returns.test(reading.text);
  const form = isDue && !isAskedIn(reading.text) ? openForm(talk) : undefined;
  // A loan form is known by a link whose route contains new=talab. If that route changes, this
  // road stops matching.
  if (!time || !form?.answer.links?.some(({ route }) => route.includes('new=talab'))) return;
  // The new sentence brings its own «تا», so one that was typed is removed to avoid saying it
  // twice.
  const day = typed(reading, time).replace(/^تا\s/u, '');
  // Goes back to the first wording kept in `before`, and uses the turn's question only if there is
  // none. A second change of date thus starts from the original telling.
  const [said = form.turn.question] = form.turn.before;
  // Closing dots and spaces are cut first, so that the date can follow after a comma in the same
  // sentence.
  const outcome = talk.askedAt([], `${said.replace(/[.\s]+$/u, '')}، تا ${day} پس میده`);
  return isForm(outcome) ? { ...outcome, said: [said] } : undefined;
}

const itsSum = /(?<!\p{L})(?:مبلغ|قیمت)(?:ش|شو|ش رو|ش را|شرو)(?!\p{L})/u;
/**
 * Intents of the last turn that are about money spent. Several roads below open only after one of
 * these.
 */
const ofSpending = new Set(['latest', 'spent', 'spent_on', 'paid_to', 'find']);

/** "مبلغش رو بکن ۲۰۰" after the last expense. */
function sumMended(talk: Talk, reading: Reading, last: Spoken): Outcome | undefined {
  const { text, pieces, times, amounts, counts } = reading;
  // A bare «۲۰۰» may be read as a count rather than an amount, so both are looked at, and together
  // they must give a single figure.
  const [figure, ...others] = [...amounts, ...counts];
  const isMended = itsSum.test(text) && has(reading, 'do', 'set', 'edit') && ofSpending.has(last.turn.intent ?? '');
  if (!figure || !isMended || isAskedIn(text) || others.length + pieces.length + times.length > 0) return;
  const name = nameTold(talk);
  // The name is quoted and the sentence goes to byName instead of through askedAt. Only a proposal
  // to edit a transaction is accepted from it.
  const outcome = name && byName(talk.db, talk.listener, `خرج «${name}» را به ${typed(reading, figure)} تغییر بده`);
  return outcome && outcome.answer?.action?.type === 'edit_transaction' ? { ...outcome, said: [name!] } : undefined;
}

/**
 * Matches the whole message, with nothing but the ending «ش» as object. A message that names what
 * to delete does not fit.
 */
const deleteIt = /^(?:(?:حذف|پاک)ش?(?:\s(?:رو|را))?\s?(?:کن|کنید))[.!\s]*$/u;

/** "حذفش کن" after the one payment that was told. */
function toldDeleted(talk: Talk, { text }: Reading, last: Spoken): Outcome | undefined {
  const isOne = deleteIt.test(text) && ofSpending.has(last.turn.intent ?? '');
  const told = isOne ? (givenAt(talk)?.answer?.text ?? '') : '';
  // An answer of several lines may tell of several payments, and then it is not clear which one is
  // meant.
  const name = told && !told.includes('\n') ? nameTold(talk) : undefined;
  // `told` may be empty here. The name is then undefined, and the check below ends the road.
  const said = readFor(talk.listener, told);
  // The day in the answer narrows the deletion to one payment of that name, so exactly one day is
  // required.
  const [day, ...others] = said.times.filter(({ period }) => period.kind === 'day');
  if (!name || !day || others.length > 0) return;
  const outcome = byName(talk.db, talk.listener, `خرج «${name}» ${typed(said, day)} را حذف کن`);
  return outcome?.answer?.action ? { ...outcome, said: [name] } : undefined;
}

/**
 * Marks that a question about one sum may carry.
 */
const ofOnePayment = new Set(['sum', 'paid', 'gave', 'came', 'bought', 'spending', 'list']);

/** "چقدر دادیم؟" after when it was done last. */
function sumOfThatTime(talk: Talk, reading: Reading, last: Spoken): Outcome | undefined {
  const { heard, pieces, times, amounts, unknown } = reading;
  // Each word that was heard needs a mark from ofOnePayment. One word about something else, or one
  // unknown word, leaves the question to other roads.
  const isAsked = has(reading, 'sum') && heard.every(({ marks }) => marks.some((mark) => ofOnePayment.has(mark)));
  if (!isAsked || pieces.length + times.length + amounts.length + unknown.length > 0) return;
  const told = ofSpending.has(last.turn.intent ?? '') ? (givenAt(talk)?.answer?.text ?? '') : '';
  // "سفر اصفهان کی بود" and then "چقد شد" is about all of it.
  const [whole] = /(?<!\p{L})(?:سفر|مسافرت)\s\p{L}{3,}/u.exec(last.turn.question) ?? [];
  // Only a one-line answer that opens with «آخرین بار» will do. A trip named in the question goes
  // before the name from the answer.
  const name = /^آخرین بار [^\n]*$/u.test(told) ? (whole ?? nameTold(talk)) : undefined;
  const outcome = name && talk.askedAt([], `${name} آخرین بار چقدر بود`);
  return outcome && isAnswered(outcome) ? { ...outcome, said: [name] } : undefined;
}

/** "کدوم عقبه؟" after all goals. */
function lateGoal(talk: Talk, reading: Reading, last: Spoken): Outcome | undefined {
  const { pieces, times, amounts } = reading;
  // The message names no goal, so it counts only directly after an answer about goals.
  const isAsked =
    last.turn.intent === 'goals' && has(reading, 'late') && pieces.length + times.length + amounts.length === 0;
  const outcome = isAsked ? talk.askedAt([], 'کدوم هدف عقبه؟') : undefined;
  // The fixed question is kept only if it was again understood as one about goals.
  return outcome?.intent === 'goals' ? { ...outcome, said: [last.turn.question] } : undefined;
}

const timeBefore = /(?<!\p{L})(?:دفعه|دفه|بار|سری|نوبت|ترم|دوره)[\s\u200c]?(?:ی\s)?(?:پیش|قبل)\S{0,2}(?!\p{L})/u;

/**
 * Two words and perhaps «چی», as in «دفعه پیش چی؟», are enough without a word for the sum.
 */
const onlyBefore = /^(?:و\s)?\S+\s\S+(?:\sچی)?[؟?\s]*$/u;

/** "دیروز ۲٬۳۸۰٬۰۰۰ تومان برای «تعمیر لباسشویی» خرج کردی، ۱۰ دی." */
const onePayment = /^[^\n]*(?:خرج کردی، \P{N}*\p{N}+ \p{L}+|پرداخت شد: [^\n]*)\.$/u;

/** "دفعه پیش چند بود؟" after what was paid the last time: the one before that. */
function beforeThat(talk: Talk, reading: Reading): Outcome | undefined {
  const { text, pieces, times, amounts } = reading;
  // The message must name no thing, time or sum of its own, because the thing is taken from the
  // answer.
  if (
    !timeBefore.test(text) ||
    !(has(reading, 'sum') || onlyBefore.test(text)) ||
    pieces.length + times.length + amounts.length > 0
  )
    return;
  const told = givenAt(talk);
  // An answer that proposes an action tells of nothing paid yet, so it is treated as empty.
  const answer = told?.answer?.action ? '' : (told?.answer?.text ?? '');
  // The answer has to be about a last time or about one payment, or there is no single payment to
  // go back from.
  const name = answer.includes('آخرین بار') || onePayment.test(answer) ? nameTold(talk) : undefined;
  const outcome = name && talk.askedAt([], `${name} دفعه قبلش چند بود`);
  return outcome && isAnswered(outcome) ? { ...outcome, said: [name] } : undefined;
}

/** "روزی چقدر میشه؟" after what may still be spent. */
function allowedADay(talk: Talk, reading: Reading, last: Spoken): Outcome | undefined {
  const { pieces, times, amounts } = reading;
  // Both marks are needed on top of the intent. The message itself is too short to say that it is
  // about what may be spent.
  const isAsked = last.turn.intent === 'a_day' && has(reading, 'aDay') && has(reading, 'sum');
  if (!isAsked || pieces.length + times.length + amounts.length > 0) return;
  // Asked as a fixed full question. `said` takes the earlier wordings and then the last question,
  // oldest first.
  return { ...talk.askedAt([], 'روزی چقدر میتونم خرج کنم'), said: [...last.turn.before, last.turn.question] };
}

/**
 * Anchored at the start, apart from a short lead-in, so that the part asked about is the subject
 * of the message.
 */
const partOf = /^(?:و\s|خب\s|حالا\s)?(?:بیشترش|بیشترشو|کمترش|چقدرش|چقدش|چندش)(?!\p{L})/u;

/** "بیشترش برای دکتر بوده یا دارو؟" is about the time of which one spoke. */
function ofThatTime(talk: Talk, reading: Reading, last: Spoken): Outcome | undefined {
  const { text, pieces, times, amounts } = reading;
  const [time, ...others] = last.reading.times;
  // At least two pieces are needed, since the question sets one thing against another. The time
  // must come from the last message and not from this one.
  const isAsked = partOf.test(text) && pieces.length > 1 && times.length + amounts.length === 0;
  if (!isAsked || !time || others.length > 0 || !ofSpending.has(last.turn.intent ?? '')) return;
  // After a question about «ماه پیش», the message is asked again with «ماه پیش» in front. The time
  // is cut from the last reading, to which its positions belong.
  const outcome = talk.askedAt([], `${typed(last.reading, time)} ${text}`);
  return isAnswered(outcome) ? { ...outcome, said: [typed(last.reading, time)] } : undefined;
}

const fromSavings = /(?<!\p{L})از پس[\s\u200c]?انداز\S*/u;

/** "از پس‌انداز بدیم چی؟" after whether something can be paid. */
function paidFromSavings(talk: Talk, reading: Reading, last: Spoken): Outcome | undefined {
  const { text, amounts, times } = reading;
  // "سفر کیش چقد کم داره" and then "از پس‌انداز برداریم"
  const told = fromSavings.test(text) && last.turn.intent === 'thing' ? givenAt(talk) : undefined;
  const isGoal = told?.answer?.links?.some(({ route }) => route.startsWith('/app/hadaf')) === true;
  // A negated verb such as «نمی» or «نخوا» anywhere in the message stops this road, because the
  // user is then refusing the savings.
  const isAsked =
    (isGoal || last.turn.intent === 'afford') &&
    fromSavings.test(text) &&
    !/(?<!\p{L})ن(?:می|خوا)/u.test(text) &&
    amounts.length + times.length === 0;
  // After a goal the cost is the last sum in the answer. After a question of affording it is the
  // cost in that question. A cost of zero ends the road.
  const cost = isAsked ? (isGoal ? sumsIn(talk, told).at(-1) : costOf(last.reading)) : undefined;
  if (!cost) return;
  // Costs are held in rials and the sentence speaks in the home unit. With homeRials at 10,
  // 50,000,000 rials become 5,000,000.
  const sum = Math.round(cost / talk.listener.hearing.homeRials);
  const outcome = talk.askedAt([], `پول پس‌انداز به ${sum} تومان می‌رسد؟`);
  // This was a question, so a result that proposes an action is refused.
  return outcome.answer && !outcome.answer.action ? { ...outcome, said: [last.turn.question] } : undefined;
}

const givenUp =
  /^(?:نه\s|ولش\s?کن\s?|لطفا\s|لطفاً\s)?(?:(?:حذف|پاک|کنسل|لغو)(?:ش)?\s?(?:کن|کنید)|بی\s?خیال(?:ش)?|ولش(?:\s?کن)?|نمی[\s\u200c]?خواد|ثبتش? نکن|نزن)(?:\sلطفاً?)?[.!\s]*$/u;

/** "حذفش کن" after what was proposed and never saved. */
function droppedForm(talk: Talk, { text }: Reading, last: Spoken): Outcome | undefined {
  const form = givenUp.test(text) ? openForm(talk) : undefined;
  // The form must belong to the first turn in talk.turns and must create something. A form from
  // further back is not dropped by a loose «ولش کن».
  if (form?.turn !== talk.turns[0] || !form?.answer.action?.type.startsWith('create_')) return;
  const { t } = talk.listener.basis;
  const answer = t(
    'باشه. تا تأییدش نکنی، چیزی ثبت نمی‌شود.',
    'All right. Nothing is recorded unless you confirm it.',
    'حسنًا. لا يُسجَّل شيء ما لم تؤكده.',
  );
  // Nothing has to be undone, since the form was never saved. The reply only says so.
  return goingOnWith(last, null, { text: answer });
}

/**
 * A space must follow, so the word is not matched inside a longer one.
 */
const wayBack = /^(?:و\s?)?(?:برگشت(?:م|ن|نی|نا|ش|شم)?|ال(?:رجع|عود)[ةه])(?=\s)/u;

/** "برگشت هم ۲۳۰ شد", "یه قطعه هم خریدم ۳۰۰": one more purchase, and no correction of the first. */
function onceMore(talk: Talk, reading: Reading): Outcome | undefined {
  const { text, words, counts, amounts, pieces } = reading;
  // A count with a unit, such as a number of pieces, is no price and is left out. Exactly one
  // figure must remain.
  const figures = [...amounts, ...counts.filter(({ unit }) => unit === '')];
  const [figure, ...others] = figures;
  const isBack = wayBack.test(text);
  const isAlso = words.some(({ word }) => word === 'هم') && has(reading, 'bought');
  if (!figure || others.length + pieces.length > 0 || isAskedIn(text) || !(isBack || isAlso)) return;
  const { action } = openForm(talk)?.answer ?? {};
  // Income is excluded, because both roads in here add an expense to an expense.
  if (action?.type !== 'create_transaction' || action.payload.kind === 'daramad') return;
  // The sentence behind the open form is read again for its day, which the way back shares unless
  // the message gives its own.
  const before = readFor(talk.listener, openForm(talk)!.turn.question);
  const [day = before.times[0]] = reading.times;
  // typed must get the reading the time came from, or it would cut the words out of the wrong
  // text.
  const when = day ? typed(reading.times.length > 0 ? reading : before, day) : '';
  // After «دیروز تاکسی ۲۰۰» described as «تاکسی», «برگشت هم ۲۳۰ شد» becomes «دیروز تاکسی ۲۳۰». A
  // message with «هم» and a purchase is complete and is asked as it was typed.
  const anew = isBack ? `${when} ${String(action.payload.description)} ${typed(reading, figure)}`.trim() : text;
  const outcome = talk.askedAt([], anew);
  // No `replaces` is set, so this entry does not claim the place of the first one.
  return outcome.answer?.action ? { ...outcome, said: [] } : undefined;
}

/** "دوتا چی؟" after "یه ربع سکه بفروشم پول چک درمیاد؟" */
function otherCount(
  talk: Talk,
  { counts, pieces, amounts, times, heard }: Reading,
  { turn }: Spoken,
): Outcome | undefined {
  const [count, ...others] = counts;
  // Anything heard beyond the marks for listing and supposing would make it a question of its own.
  const isPlain = heard.every(({ marks }) => marks.includes('list') || marks.includes('if'));
  if (
    !count ||
    !/^تا/.test(count.unit) ||
    others.length + pieces.length + amounts.length + times.length > 0 ||
    !isPlain
  )
    return;
  // Earlier wordings come before the last question. The first one with a counted asset decides,
  // even if asking it anew fails.
  for (const said of [...turn.before, turn.question]) {
    const before = readFor(talk.listener, said);
    const thing = before.pieces.find(({ named }) => named.some(({ kind }) => kind === 'asset'));
    // Looks one word before the asset and then two, which leaves room for «تا» as in «سه تا سکه».
    // Without an asset both positions are negative and nothing is found.
    const at = [1, 2].map((back) => (thing?.from ?? 0) - back).find((one) => one >= 0 && numberAt(before.words, one));
    if (!thing || at === undefined) continue;
    const start = before.words[at]!.from;
    // A piece is placed by word number and a word by its offset in the text, so the piece is
    // looked up through `words`. «سه تا سکه بفروشم» with a count of 2 becomes «2 تا سکه بفروشم».
    const anew = `${before.text.slice(0, start)}${count.value} تا ${before.text.slice(before.words[thing.from]!.from)}`;
    const outcome = talk.askedAt([], anew);
    return isAnswered(outcome) ? { ...outcome, said: [anew] } : undefined;
  }
}

/**
 * Captures the count whether or not «تا» is joined to it: «دوتاش» gives «دو».
 */
const someOfThem = /(?<!\p{L})(\S+?)\s?تا(?:ش|شو|شون)?(?!\p{L})/u;

/** "دوتاش رو بخرم چی" after whether one of them can be bought. */
function moreOfThem(talk: Talk, reading: Reading, last: Spoken): Outcome | undefined {
  // Counts are left out of this check, because a count is just what the message is expected to
  // hold.
  const isMore = reading.amounts.length + reading.times.length + reading.pieces.length > 0;
  const said = last.turn.intent === 'afford' && !isMore ? someOfThem.exec(reading.text)?.[1] : undefined;
  const count = said ? numberAt(wordsOf(said), 0)?.value : undefined;
  const cost = count ? costOf(last.reading) : undefined;
  if (!count || !cost) return;
  // The last cost is for one, so it is multiplied: 2 times 50,000,000 rials at 10 to the unit asks
  // about 10,000,000.
  const sum = Math.round((count * cost) / talk.listener.hearing.homeRials);
  const outcome = talk.askedAt([], `میتونیم ${sum} تومان خرج کنیم؟`);
  return outcome.intent === 'afford' ? { ...outcome, said: [...last.turn.before, last.turn.question] } : undefined;
}

/** "اگه بذارم واسه اسفند چی" after whether something can be bought. */
function otherTime(talk: Talk, reading: Reading, last: Spoken): Outcome | undefined {
  const [time, ...others] = reading.times;
  // The time must be all that is new. Any thing, sum or count would change the question itself.
  const isMore = others.length + reading.pieces.length + reading.amounts.length + reading.counts.length > 0;
  if (!time || isMore || last.turn.intent !== 'afford' || !has(reading, 'if', 'may', 'list')) return;
  const cost = costOf(last.reading);
  // A period that has already ended cannot be saved for.
  if (!cost || +(time.period.ahead ?? time.period).to <= talk.listener.basis.now) return;
  const sum = Math.round(cost / talk.listener.hearing.homeRials);
  const outcome = talk.askedAt([], `${typed(reading, time)} میتونم ${sum} تومان خرج کنم؟`);
  if (outcome.intent !== 'afford') return;
  // The comparison takes the place of the plain answer only when isBetter can make one.
  return { ...(isBetter(talk, reading, outcome) ?? outcome), said: [...last.turn.before, last.turn.question] };
}

/** "بذاریم برای بهمن بهتر نیست؟": what is left then, beside what is left now. */
function isBetter(talk: Talk, { text }: Reading, then: Outcome): Outcome | undefined {
  const [ofNow, ofThen] = [givenAt(talk), then].map((one) => sumsIn(talk, one));
  // The last sum of each answer is taken as what is left. Both answers must hold exactly two sums,
  // so that the same kind of figure is compared. A remainder of zero gives no comparison either.
  const [now, later] = [ofNow!.at(-1), ofThen!.at(-1)];
  if (!/بهتر|به\s?صرفه|better|أفضل/u.test(text) || ofNow!.length !== 2 || ofThen!.length !== 2 || !now || !later)
    return;
  const { t, money } = talk.listener.basis;
  const [rest, restThen] = [now, later].map((rials) => money.ofRials(rials));
  // An equal remainder counts as no better: 8 million now and 12 later gives yes, 8 and 8 gives
  // no.
  const said =
    later > now
      ? t(
          `بله، آن موقع دستت بازتر است: ${restThen} می‌ماند و حالا ${rest}.`,
          `Yes, there is more room then: ${restThen} would be left, and ${rest} now.`,
          `نعم، حينها أيسر: يبقى ${restThen} والآن ${rest}.`,
        )
      : t(
          `نه، بهتر نمی‌شود: حالا ${rest} می‌ماند و آن موقع ${restThen}.`,
          `No, it gets no better: ${rest} would be left now, and ${restThen} then.`,
          `لا، لن يكون أفضل: يبقى الآن ${rest} وحينها ${restThen}.`,
        );
  // Only the text changes. Links and everything else stay those of the answer for the later time.
  return { ...then, answer: { ...then.answer, text: said } };
}

/**
 * The count stands either before the word for instalments or, as in «قسطی ۱۲ ماهه», after it. Each
 * form has its own group, and the one that is filled is used.
 */
const inParts = /([\d۰-۹٠-٩]+)\s*(?:قسط|اقساط|أقساط|instal)|قسط\S*\s(?:.*\s)?([\d۰-۹]+)\s?\u200c?ماهه/iu;

/** "و اگه ۶ قسطه بگیرم؟" after whether something can be bought: so much a month. */
function byInstallments(talk: Talk, reading: Reading, last: Spoken): Outcome | undefined {
  const said = inParts.exec(reading.text)?.slice(1).find(Boolean);
  // Persian and Arabic digits are turned into Latin ones first, as Number cannot read them.
  // Without digits, partsOf may still find a count.
  const count = said ? Number(toLatinDigits(said)) : (partsOf(reading) ?? 0);
  // A count above one is required. One part is no splitting, and zero would be a division by zero.
  const cost =
    count > 1 && last.turn.intent === 'afford' && reading.pieces.length === 0 ? costOf(last.reading) : undefined;
  if (!cost) return;
  // A plain division with no interest added: 60,000,000 rials in 6 parts at 10 to the unit is
  // 1,000,000 a month.
  const each = Math.round(cost / count / talk.listener.hearing.homeRials);
  const outcome = talk.askedAt([], `هر ماه ${each} تومان میتونیم بدیم؟`);
  return outcome.intent === 'afford' ? { ...outcome, said: [...last.turn.before, last.turn.question] } : undefined;
}

const inTime = /(?<!\p{L})(?:وقت|به موقع|الوقت|in time|on time)(?!\p{L})/iu;

/** "وقت کافی داریم بقیش جمع شه؟", "تا اردیبهشت میرسه؟" after a goal. */
function goalInTime(talk: Talk, reading: Reading): Outcome | undefined {
  const { text, pieces, times, amounts } = reading;
  // The typed time must itself begin with «تا». A month that is merely mentioned sets no deadline.
  const isUntil = times.length === 1 && /^تا\s/u.test(typed(reading, times[0]!)) && amounts.length === 0;
  const isAsked = has(reading, 'enough') && pieces.length === 0 && (isUntil || inTime.test(text));
  const name = isAsked ? nameTold(talk) : undefined;
  const isGoal = givenAt(talk)?.answer?.links?.some(({ route }) => route.startsWith('/app/hadaf')) === true;
  // With a deadline, the question is whether the goal is reached by then. Without one, it asks
  // when the goal will be reached at the present pace.
  const anew = isUntil ? `برای ${name} ${typed(reading, times[0]!)} میرسه؟` : `با این روند کی به هدف ${name} میرسیم؟`;
  const outcome = name && isGoal ? talk.askedAt([], anew) : undefined;
  return outcome && isAnswered(outcome) ? { ...outcome, said: [name!] } : undefined;
}

const asksMoney = /(?<!\p{L})پولش(?:و|\s(?:رو|را))?\s(?:دار(?:یم|م)|هست|کافی|جور)|از پسش/u;

/** "پولشو داریم؟" after a goal: what is still missing of it. */
function goalCovered(talk: Talk, { text, pieces, times, amounts }: Reading, last: Spoken): Outcome | undefined {
  if (!asksMoney.test(text) || pieces.length + times.length + amounts.length > 0) return;
  const told = givenAt(talk);
  // The name alone does not show that a goal was told. A link to /app/hadaf in the answer does.
  const isGoal = told?.answer?.links?.some(({ route }) => route.startsWith('/app/hadaf')) === true;
  // The last sum in the answer is taken as what is missing, so the order of sums in the text of a
  // goal matters here.
  const missing = isGoal ? sumsIn(talk, told).at(-1) : undefined;
  if (!missing) return;
  const outcome = talk.askedAt([], `میتونیم ${Math.round(missing / talk.listener.hearing.homeRials)} تومان خرج کنیم؟`);
  return outcome.intent === 'afford' ? { ...outcome, said: [...last.turn.before, last.turn.question] } : undefined;
}

const intoIt = /(?<!\p{L})(?:(?:به|رو|روی|برای|واسه)\s(?:این|همین|اون|همون|آن|همان)\sهدف|روش|بهش|براش)(?!\p{L})/u;
const putting = /(?<!\p{L})(?:بذار|بزار|بگذار|بریز|بزن|واریز|کمک|کنار|اضافه)/u;

/** "۲ میلیون بذار روش", "ده میلیون به این هدف کمک می‌کنم" after a goal. */
function putIntoGoal(talk: Talk, reading: Reading): Outcome | undefined {
  const { text, amounts } = reading;
  const [amount, ...others] = amounts;
  // Both a word that points to the goal and a word for putting in are needed. A question is left
  // alone, as it should not lead to a proposal.
  if (!amount || others.length > 0 || isAskedIn(text) || !intoIt.test(text) || !putting.test(text)) return;
  const isGoal = givenAt(talk)?.answer?.links?.some(({ route }) => route.startsWith('/app/hadaf')) === true;
  const { action } = openForm(talk)?.answer ?? {};
  // An open contribution form gives the goal through its summary, so a second amount can follow
  // the first. Otherwise the answer must link to a goal, whose name is then used.
  const name = action?.type === 'create_goal_contribution' ? action.summary : isGoal ? nameTold(talk) : undefined;
  const outcome = name ? talk.askedAt([], `${typed(reading, amount)} بذار رو هدف ${name}`) : undefined;
  return outcome?.answer?.action ? { ...outcome, said: [name!] } : undefined;
}

const thatMonth = /(?<!\p{L})(?:(?:اون|آن|همون|همان)\s(?:ماه|سال|روز)|آن|اون)(?!\p{L})/u;

/** "علت آن چه بوده است؟" after which month cost most: of the one that the answer named. */
function whyThen(talk: Talk, reading: Reading): Outcome | undefined {
  const { pieces, times, amounts, text } = reading;
  const isAsked = has(reading, 'why') || (thatMonth.test(text) && has(reading, 'list'));
  if (!isAsked || pieces.length + times.length + amounts.length > 0) return;
  // The month is looked for in the first line alone, as the rest may name others.
  const [head = ''] = (givenAt(talk)?.answer?.text ?? '').split('\n');
  // Depends on the exact Persian and Arabic wording of that answer. If the wording changes, this
  // road goes silent without any error.
  const [, month] = /(?:بیشترین خرج «|أكثر شهر أنفقت فيه هو )([^»:]+)/u.exec(head) ?? [];
  // What was captured must read as exactly one time before it goes into a new question.
  if (!month || readFor(talk.listener, month).times.length !== 1) return;
  const outcome = talk.askedAt([], `چرا ${month} بیشتر خرج کردیم`);
  // `said` holds a plain question about that month's spending instead of the question why, so the
  // month stays named in what was said.
  return isAnswered(outcome) ? { ...outcome, said: [`${month} چقدر خرج کردیم`] } : undefined;
}

/** "بذارش ۳ میلیارد و ۲۰۰" after what the land is worth. */
function otherWorth(talk: Talk, reading: Reading): Outcome | undefined {
  const { amounts, pieces, times, heard } = reading;
  const [amount, ...others] = amounts;
  // The length is checked too, because `every` is true for an empty list and a lone amount would
  // pass as an order to set a worth.
  const isOnly = heard.length > 0 && heard.every(({ marks }) => marks.includes('set') || marks.includes('edit'));
  // While a form is open, this road does not touch the amount.
  if (!amount || others.length + pieces.length + times.length > 0 || !isOnly || openForm(talk)) return;
  const name = nameTold(talk);
  const outcome = name && talk.askedAt([], `ارزش ${name} رو بذار ${typed(reading, amount)}`);
  return outcome && outcome.intent === 'edit_record' ? { ...outcome, said: [] } : undefined;
}

/** "۵ تومن بزن به کارت امیر" after what lies on another account: from that one. */
function sentFrom(talk: Talk, reading: Reading, last: Spoken): Outcome | undefined {
  const { text, pieces, amounts, times } = reading;
  // The target is either a single piece that is an account, or no piece at all but a word for
  // savings.
  const isToAccount =
    pieces.length === 1 ? isAccount(reading, pieces[0]!) : pieces.length === 0 && has(reading, 'savings');
  const isSent = last.turn.intent === 'balances' && amounts.length === 1 && times.length === 0;
  // Words for "from that one" are taken out because the name takes their place. Another «از» in
  // what remains means the user named a source, and the told account must not be put over it.
  const rest = text.replace(/(?<!\p{L})(?:از (?:اون|آن|همون|همان|این|همین)|ازش)(?!\p{L})/u, '').trim();
  if (!isSent || isAskedIn(text) || !isToAccount || /(?<!\p{L})از(?!\p{L})/u.test(rest)) return;
  const name = nameTold(talk);
  // «۵ تومن بزن به کارت» gets «از» and the told name in front, which makes it a complete transfer.
  const outcome = name && talk.askedAt([], `از ${name} ${rest}`);
  return outcome && outcome.answer?.action?.type === 'create_transfer'
    ? { ...outcome, said: [`از ${name}`] }
    : undefined;
}

const miscounted = /(?<!\p{L})(?:درست|اصلاح|تصحیح|صاف)\S{0,3}\s?(?:کن|بشه|کنید)(?!\p{L})/u;

/** "۳۰۰ تومن کمه، درستش کن" after what lies on an account. */
function balanceMended(talk: Talk, { text, pieces, times }: Reading, last: Spoken): Outcome | undefined {
  // Amounts are not barred here, since the message may say by how much the balance is off.
  const isMended = last.turn.intent === 'balances' && miscounted.test(text) && pieces.length + times.length === 0;
  const name = isMended ? nameTold(talk) : undefined;
  // "همان مبلغی را که شمردم"
  const before = readFor(talk.listener, last.turn.question);
  // With a word such as «همان», the amount is the first one in the last question and not in this
  // message.
  const [counted] = /(?<!\p{L})(?:همان|همون|همین)(?!\p{L})/u.test(text) ? before.amounts : [];
  // A counted amount becomes the new balance. Otherwise the message follows the account name
  // unchanged, so that «۳۰۰ تومن کمه» keeps its sense of a difference.
  const outcome = name && talk.askedAt([], `موجودی ${name} ${counted ? `را بکن ${typed(before, counted)}` : text}`);
  return outcome && outcome.intent === 'deed' && outcome.answer ? { ...outcome, said: [`موجودی ${name}`] } : undefined;
}

const firstDays = /(?:در\s|تو\s|توی\s)?(?:همین|همان|همون)?\s?(\S+)\sروز\sاول/u;

/** "ماه گذشته در همین یازده روز اول چقدر بود؟" */
function sameDays(talk: Talk, { text }: Reading): Outcome | undefined {
  const [, count] = firstDays.exec(text) ?? [];
  if (!count) return;
  // The phrase about the first days is cut out and the rest is read by itself, which must leave
  // one month and nothing else.
  const { times, pieces, amounts } = readFor(talk.listener, text.replace(firstDays, ' ').trim());
  const [time, ...others] = times;
  // Only the name of the month is passed on, without its year. A month that began 360 days ago or
  // earlier could be mistaken for the one a year later.
  const isMonth = time?.period.kind === 'month' && +time.period.from > talk.listener.basis.now - 360 * dayMs;
  if (!isMonth || others.length + pieces.length + amounts.length > 0) return;
  // Months count from one and the list of names from zero.
  const month = jalaliMonthNames.fa[yearMonthOf(time.period.from).month - 1];
  const outcome = talk.askedAt(talk.turns, `${count} روز اول ${month} چقدر بود`);
  return isAnswered(outcome) ? outcome : undefined;
}

const leftOut = /^(?:و\s)?(?:بی|بدون)\s(\S+(?:\s\S+)?)[؟?.\s]*$/u;

/** "بی قسط" after "بی اجاره" leaves out both. */
function withoutBoth(talk: Talk, { text }: Reading, last: Spoken): Outcome | undefined {
  // Both the last question and this message must consist of leaving something out, and of two
  // different things.
  const [one, other] = [last.turn.question, text].map((said) => leftOut.exec(said)?.[1]);
  if (!one || !other || one === other || !ofSpending.has(last.turn.intent ?? '')) return;
  // The first turn is left off, so that the joined sentence applies to what was asked before it:
  // «بی اجاره» and then «بی قسط» is asked as «بدون اجاره و قسط».
  const outcome = talk.askedAt(talk.turns.slice(1), `بدون ${one} و ${other}`);
  return outcome.answer && !outcome.answer.action ? outcome : undefined;
}

const asideIt =
  /^(?:خب\s|حالا\s|و\s)?(.+?)\s?(?:رو|را|و)?\s(?:(?:بذار|بزار|بگذار|بذارید|بگذارید)\sکنار|بنداز\sکنار|(?:ازش\s)?در(?:ار|آر|بیار))[.!\s]*$/u;

/** "بیمه رو بذار کنار" after what the car cost saves nothing. */
function withoutIt(talk: Talk, { text, amounts, counts }: Reading, last: Spoken): Outcome | undefined {
  const [, thing] = asideIt.exec(text) ?? [];
  if (!thing || amounts.length + counts.length > 0 || !ofSpending.has(last.turn.intent ?? '')) return;
  // The turns are passed along, because «بدون بیمه» has a meaning only against the question before
  // it.
  const outcome = talk.askedAt(talk.turns, `بدون ${thing}`);
  // An outcome with an action is refused, so that setting something aside in a sum never turns
  // into a change of records.
  return outcome.answer && !outcome.answer.action ? outcome : undefined;
}

/** What is said in passing, in the words in which it is asked. */
const inOtherWords: readonly (readonly [RegExp, RegExp, string])[] = [
  [
    /^debts$/,
    /^(?:و\s)?(?:کدوم|کدام)\S*\s(?:رو\s|را\s)?(?:اول|زودتر)\s(?:بدیم|بدم|بپردازیم|بپردازم|پرداخت کن\S+)/u,
    'کدوم بدهی رو زودتر بدیم',
  ],
  [/^(?:spent|spent_on|paid_to)$/, /^(?:همیشه|هر (?:بار|ماه|دفعه)) همین[\s\u200c]?(?:قدر|قد|اندازه)/u, 'معمولا چقدره'],
];

/** "کدومو زودتر بدیم" after all debts, "همیشه همینقدره؟" after a bill. */
function inWordsKnown(talk: Talk, { text }: Reading, last: Spoken): Outcome | undefined {
  // Each entry pairs the intent of the last turn with a pattern for the message, and both must
  // match. The third item is the wording asked in its place.
  const [, , anew] = inOtherWords.find(([of, said]) => of.test(last.turn.intent ?? '') && said.test(text)) ?? [];
  const outcome = anew ? talk.askedAt(talk.turns, anew) : undefined;
  // A result that asks something back is dropped, since the user has already put the question.
  return outcome?.answer && !outcome.answer.isAsking ? outcome : undefined;
}

/**
 * Some patterns overlap, so keep the order in mind when adding a road. «حذفش کن» fits both givenUp
 * and deleteIt, and droppedForm is listed before toldDeleted so that an open proposal comes ahead
 * of a recorded payment.
 */
const roads = [
  inWordsKnown,
  withoutBoth,
  withoutIt,
  byInstallments,
  goalInTime,
  goalCovered,
  putIntoGoal,
  sentFrom,
  balanceMended,
  otherWorth,
  sameDays,
  dueOf,
  ofThatTime,
  paidFromSavings,
  droppedForm,
  beforeThat,
  sumOfThatTime,
  lateGoal,
  sumMended,
  toldDeleted,
  allowedADay,
  onceMore,
  otherCount,
  moreOfThem,
  otherTime,
  whyThen,
];

export const restated = firstOf(roads);

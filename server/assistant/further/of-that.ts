// "چند قسط دیگر مانده است" after a loan, "با ویرایشا" after what translating brought: asked anew of the thing that was spoken of.
import { worthOf } from '#core/model/account-balance.ts';
import { monthNumber } from '#core/model/installments/due-months.ts';
import { formatJalaliDateShort, toJalali } from '#core/model/jalali.ts';
import { HesabBanki } from '#core/model/records/hesab-banki.ts';
import type { Reading } from '../reading.ts';
import { givenAt, goingOnWith, isAnswered, type Outcome, type Spoken, type Talk } from '../talk.ts';
import { speaksOfPeople } from '../tools/debts.ts';
import { householdCosts } from '../tools/movements/sums.ts';
import { readFor } from '../understand.ts';
import { numberAt } from '../words/numbers.ts';
import { wordsOf } from '../words/spelling.ts';
import { firstOf } from './roads.ts';
import { firstSum, has, isOfDues, listTold, typed } from './told.ts';

/**
 * The sentence names no thing, time or sum of its own, so what it asks about must come from the
 * talk before it.
 */
const isPlain = ({ pieces, times, amounts }: Reading) => pieces.length + times.length + amounts.length === 0;

const asksCount = /(?<!\p{L})چند\s?(?:تا\s)?قسط/u;

/** "چند قسط دیگر مانده است" */
function installmentsLeft(talk: Talk, reading: Reading, last: Spoken): Outcome | undefined {
  if (!isPlain(reading) || !asksCount.test(reading.text) || !has(reading, 'left')) return;
  // The loan is taken from the last question and has to be the only one there. With two, "how many
  // instalments are left" could mean either.
  const plans = last.reading.pieces.flatMap(({ named }) => named.filter(({ kind }) => kind === 'plan'));
  const [plan, ...others] = plans;
  // The loan's name is put into a full question, which needs no earlier turn to be understood.
  const outcome = plan && others.length === 0 ? talk.askedAt([], `چند قسط از ${plan.name} مانده`) : undefined;
  return outcome && isAnswered(outcome) ? { ...outcome, said: [`قسط ${plan!.name}`] } : undefined;
}

/**
 * The plural ending is required, as it marks what one holds: "دلارهای" matches and gives "دلار",
 * while a bare "دلار" would still be about the price.
 */
const ofOwn = /^(دلار|یورو|طلا|سکه)[\s\u200c]?(?:ها|ا|های|ای|هایی|ایی)(?:م|مون|مان)?$/u;

/** "دو سکه‌ای که داریم", "دلارهای خودمون چقدر میشه" after the price of one kind. */
function ofThatKind(talk: Talk, reading: Reading, last: Spoken): Outcome | undefined {
  const [piece, ...others] = reading.pieces;
  const [count] = reading.counts;
  // The general word for a coin, with no longer word after it that would name another kind. It
  // then stands for the kind whose price was told.
  const isCoin = piece !== undefined && others.length === 0 && /^سکه/u.test(piece.said) && !/\s\S{3}/u.test(piece.said);
  const kinds = last.reading.pieces.flatMap(({ named }) => named.filter(({ kind }) => kind === 'asset'));
  const [kind, ...more] = kinds;
  // One kind of asset in the last question and an answer about its price are needed; with two
  // kinds it would be open which of them is held.
  if (!kind || more.length > 0 || last.turn.intent !== 'price_of') return;
  const isSame = piece?.named.some(({ id }) => id === kind.id) === true;
  // A word for price or a condition means the market is still being asked about, and not what the
  // household owns.
  const isWorth = isSame && has(reading, 'sum', 'worthIt') && !has(reading, 'price', 'if');
  const [, held] = (isWorth && ofOwn.exec(piece.said)) || [];
  if (!held && !(isCoin && count && has(reading, 'own'))) return;
  // Own holdings are asked about by the typed word, and a counted coin by the full name of the
  // kind from the last question. Any answer other than one about a holding is dropped.
  const outcome = talk.askedAt([], held ? `${held}های ما چقدر می‌ارزه؟` : `${kind.name} که داریم چقدر می‌ارزد`);
  return outcome.intent === 'holding' ? { ...outcome, said: [kind.name] } : undefined;
}

const priced = /^(?:price_of|prices|thing)$/;
const someOfIt = /^(?:و\s|خب\s)?(\S+)\s?تا(?:ش|شو|شون)?(?:\s(?:چند|چقد)\S*(?:\s\S+)?)?[؟?\s]*$/u;

/** "3 ربع", "850 تا", "دوتاش" after what a coin or a dollar costs. */
function priceOfSome(talk: Talk, reading: Reading, last: Spoken): Outcome | undefined {
  const { text, pieces, counts, amounts, times, heard } = reading;
  const isPriced = priced.test(last.turn.intent ?? '') && amounts.length + times.length === 0;
  // All that was heard must be about a sum, a list or a price; another mark shows that the
  // sentence asks for something else.
  const isAsked = isPriced && heard.every(({ marks }) => marks.some((mark) => ['sum', 'list', 'price'].includes(mark)));
  const [count, ...others] = counts;
  // A count that was already read is used first. Otherwise the word before "تا" is read as a
  // number, which is how "دوتاش" yields "دو". No number, or zero, ends it.
  const many = count ? count.value : numberAt(wordsOf(someOfIt.exec(text)?.[1] ?? ''), 0)?.value;
  if (!isAsked || !many || others.length > 0 || pieces.length > 1) return;
  // Names are gathered in a set, so an asset that appears both as named and as a part counts once.
  const assetsIn = (all: Reading['pieces']) =>
    new Set(
      all.flatMap(({ named, parts }) =>
        [...named, ...parts].flatMap(({ kind, name }) => (kind === 'asset' ? name : [])),
      ),
    );
  // A kind named now goes before the one from the last question: "3 ربع" brings its own, while
  // "850 تا" takes over the earlier one. More than one kind leaves the price open.
  const [name, ...more] = assetsIn(pieces.length > 0 ? pieces : last.reading.pieces);
  if (!name || more.length > 0) return;
  const unit = count?.unit || 'تا';
  const outcome = talk.askedAt([], `${many} ${unit} ${name} چند میشه؟`);
  // The plain price question is handed on as what was said, without the count, so that the kind
  // stays the subject of the talk.
  return outcome.intent === 'thing' && isAnswered(outcome) ? { ...outcome, said: [`${name} چنده`] } : undefined;
}

const withIt = /^(?:و\s|خب\s|حالا\s)?با\s(\S+(?:\s\S+)?)\s*(?:چی|چطور|چقدر|چند|چقد)?[؟?\s]*$/u;
/**
 * These answers are sums of money over movements, which can sensibly be added together or
 * compared.
 */
const ofSums = new Set('earned wages spent spent_on paid_to'.split(' '));

const lastTime = /^(?:آخرین بار|The last time|آخر مرة)/u;

/** "با اصفهان" after what the last journey to the north cost: the last one of each. */
function lastOfEach(talk: Talk, name: string, last: Spoken): Outcome | undefined {
  const given = givenAt(talk);
  // The second question is asked only if the told answer was about a last time. Its own answer
  // must open the same way, or a single journey would be added to a sum over a whole period.
  const other = lastTime.test(given?.answer?.text ?? '') ? talk.askedAt([], `${name} چقدر شد؟`) : undefined;
  const [first, second] = [firstSum(talk, given), lastTime.test(other?.answer?.text ?? '') && firstSum(talk, other)];
  if (!first || !second) return;
  const { t, money } = talk.listener.basis;
  // With 30 for the first and 20 for the second, the answer names 50 and then both parts.
  const [sum, one, more] = [first + second, first, second].map((rials) => money.ofRials(rials));
  const text = t(
    `روی هم ${sum}: ${one} و ${name} ${more}.`,
    `${sum} altogether: ${one}, and ${more} for ${name}.`,
    `${sum} إجمالًا: ${one} و${name} ${more}.`,
  );
  return goingOnWith(last, last.turn.intent, { text });
}

/** "با ویرایشا" after what translating brought: both together. */
function withThat(talk: Talk, reading: Reading, last: Spoken): Outcome | undefined {
  const [, said] = withIt.exec(reading.text) ?? [];
  const before = readFor(talk.listener, last.turn.question);
  // The new name is joined to the last thing in the earlier question that is not an account, as an
  // account tells where the money moved and not what it was for.
  const thing = before.pieces.findLast(({ named }) => !named.some(({ kind }) => kind === 'account'));
  if (!said || !thing || !ofSums.has(last.turn.intent ?? '')) return;
  // Last times are tried first: joining the names in one question would ask for the last of both
  // together, and not for the last of each.
  const bothTimes = lastOfEach(talk, said, last);
  if (bothTimes) return bothTimes;
  const end = before.words[thing.to - 1]!.to;
  // The second name goes in right after the first, and the rest of the question, such as its time,
  // stays behind it. A plural ending is dropped if at least three letters stand before it:
  // "ویرایشا" becomes "ویرایش", while a short word like "دعا" stays whole.
  const anew = `${before.text.slice(0, end)} و ${said.replace(/(?<=\S{3})(?:ها|ا)$/u, '')}${before.text.slice(end)}`;
  const outcome = talk.askedAt([], anew);
  // An answer that would carry out something or ask for a choice is not a sum and is refused.
  return outcome.answer && !outcome.answer.action && !outcome.choose && ofSums.has(outcome.intent ?? '')
    ? { ...outcome, said: [anew] }
    : undefined;
}

/** "کدومش مونده هنوز" after what is to be paid this month: all that was told is still open. */
function stillOpen(talk: Talk, reading: Reading, last: Spoken): Outcome | undefined {
  const isAsked =
    isPlain(reading) &&
    has(reading, 'which') &&
    reading.heard.every(({ marks }) => marks.some((mark) => ['which', 'left', 'list', 'paid', 'not'].includes(mark)));
  const told = isAsked && has(reading, 'left') ? givenAt(talk) : undefined;
  // The same answer is given again, since the told dues are by themselves what is still open.
  return told?.answer && isOfDues(told) ? goingOnWith(last, last.turn.intent, told.answer) : undefined;
}

/** "و بدهی خودمان؟" after what people owe us: to people, too. */
function owedToPeople(talk: Talk, reading: Reading, last: Spoken): Outcome | undefined {
  // The last question has to speak of people, or "our debt" would mean loans as well and be
  // answered elsewhere.
  const isAsked = isPlain(reading) && has(reading, 'owing') && speaksOfPeople(last.turn.question);
  const outcome = isAsked ? talk.askedAt([], 'به اشخاص چقدر بدهکاریم') : undefined;
  return outcome?.intent === 'debts' ? { ...outcome, said: [] } : undefined;
}

const asMuch = /(?<!\p{L})(?:همین|همون|همان)\s?\u200c?(?:قدر|قد|اندازه|مبلغ)(?!\p{L})/u;

/** "سفر شمال": names that stand together; undefined where several things are named. */
const oneThing = ({ pieces, words, text }: Reading): string | undefined => {
  // Each piece must begin at the word where the one before it ended. The end of a piece is the
  // word after its last, hence the "- 1" when the text is cut out.
  const isOne = pieces.length > 0 && pieces.every(({ from }, at) => at === 0 || pieces[at - 1]!.to === from);
  return isOne ? text.slice(words[pieces[0]!.from]!.from, words[pieces.at(-1)!.to - 1]!.to) : undefined;
};

const thanIt =
  /^(?:و\s|خب\s)?(?:(?:از|نسبت به)\s.*(?:بیشتر|کمتر|گرون|گران|ارزون|ارزان)|(?:نسبت به|در مقایسه با|در برابر)\s.*(?:چطور|چگونه|چی)[؟?\s]*$)/u;

/** "اصفهان هم همین قدر شد؟", "از سفر اصفهان گرون‌تر شد؟" after what another journey cost. */
function heldAgainst(talk: Talk, reading: Reading, last: Spoken): Outcome | undefined {
  const { text, times } = reading;
  // The thing named now and the one from the last question; if either sentence names none, or
  // names several apart, there is nothing to compare.
  const [thing, before] = [reading, readFor(talk.listener, last.turn.question)].map(oneThing);
  const isThan = thanIt.test(text) && times.length === 0;
  // "As much" needs a question mark, because without one it may be a statement. A comparison with
  // "than" is clear from its form, but must not bring a time of its own.
  const isAsked = (asMuch.test(text) && /[؟?]/.test(text)) || isThan;
  if (!thing || !before || !isAsked || !ofSums.has(last.turn.intent ?? '')) return;
  // With "than", the period of the last question is carried over, so that both things are measured
  // over the same time.
  const [time] = isThan ? last.reading.times.map((one) => `${typed(last.reading, one)} `) : [];
  // With "than" the earlier thing is the subject and comes first; with "as much" the thing named
  // now does.
  const outcome = talk.askedAt([], `${time ?? ''}${isThan ? before : thing} بیشتر شد یا ${isThan ? thing : before}`);
  const [head = ''] = (outcome.answer?.text ?? '').split('\n');
  const isSame = /یک اندازه|the same|متساو/u.test(head);
  // The first line must hold a verdict. Any other answer to the joined question did not compare
  // the two, and is dropped.
  if (!outcome.answer || outcome.choose || !(isSame || /بیشتر از|کمتر از|more than|less than|أكثر|أقل/u.test(head)))
    return;
  const { t } = talk.listener.basis;
  // "As much?" is a yes or no question: equal sums give yes and any difference no. A question with
  // "than" is answered by the verdict itself.
  const yesOrNo = isThan ? '' : isSame ? t('بله. ', 'Yes. ', 'نعم. ') : t('نه. ', 'No. ', 'لا. ');
  return { ...outcome, answer: { ...outcome.answer, text: `${yesOrNo}${outcome.answer.text}` }, said: [thing] };
}

/** "کدام ارزان‌تر بود؟" after two journeys, each asked about by itself. */
function whichOfBoth(talk: Talk, reading: Reading): Outcome | undefined {
  // Turns are held with the newest first, so the second journey comes out before the first.
  const [turn, earlier] = talk.turns;
  const isAsked = isPlain(reading) && has(reading, 'which') && has(reading, 'more', 'less', 'most', 'least');
  // The newest question must have stood by itself, with nothing said before it. This test also
  // ends the road when there is no turn at all.
  if (!isAsked || turn?.before.length !== 0 || !earlier) return;
  const [second, first] = [turn, earlier].map(({ question, intent }) =>
    ofSums.has(intent ?? '') ? oneThing(readFor(talk.listener, question)) : undefined,
  );
  // Both questions must name one thing each, and different ones; asking about the same thing twice
  // gives nothing to choose from.
  if (!first || !second || first === second) return;
  const outcome = talk.askedAt([], `${first} بیشتر شد یا ${second}`);
  return outcome.answer && !outcome.choose ? { ...outcome, said: [first, second] } : undefined;
}

/** "پول خرج خانه کفاف اینها را می‌دهد؟" after what is to be paid: the account that was named, and all but the savings beside it. */
function coveredBy(talk: Talk, { text }: Reading, last: Spoken): Outcome | undefined {
  const told = suffices.test(text) ? givenAt(talk) : undefined;
  // Besides lists of dues, a few other answers open with a sum that one may want to see covered.
  const isOfSum = isOfDues(told) || /^(?:ledger|paid_to|latest|spent_on)$/.test(told?.intent ?? '');
  const sum = isOfSum ? firstSum(talk, told) : undefined;
  const { t, money, rates, advice, recordsOf } = talk.listener.basis;
  // Accounts are found by their names in the sentence and put in the order in which they were
  // typed, so the first one mentioned is the one that is tested.
  const named = recordsOf('hesab-banki', HesabBanki)
    .filter(({ name }) => text.includes(name))
    .toSorted((a, b) => text.indexOf(a.name) - text.indexOf(b.name));
  const [account] = named;
  if (!sum || !account) return;
  const held = worthOf(account, rates);
  // With 40 to pay and 25 in the account, 15 is lacking. The floor at zero keeps this from turning
  // negative when the account holds more.
  const [all, own, lacking] = [sum, held, Math.max(sum - held, 0)].map((rials) => money.ofRials(rials));
  const { name } = account;
  // An account that holds exactly the sum is enough.
  if (held >= sum)
    return goingOnWith(last, 'dues_covered', {
      text: t(
        `بله. در «${name}» ${own} هست و جمعش ${all} است.`,
        `Yes. “${name}” holds ${own}, and it comes to ${all}.`,
        `نعم. في «${name}» ${own} والمجموع ${all}.`,
      ),
    });
  // All the accounts but the savings, less what is set aside. This is a wider sum than the named
  // account, and is told only after a "no" to show whether the savings must be touched.
  const free = Math.max(advice.atHand.rials - advice.atHand.setAside, 0);
  const others = money.ofRials(free);
  const beside =
    free >= sum
      ? t(
          ` لازم نیست به پس‌انداز دست بزنی: بدون آن روی هم ${others} در دسترس داری.`,
          ` The savings can stay: without them you have ${others} at hand in all.`,
          ` لا حاجة إلى المدخرات: لديك من دونها ${others} إجمالًا.`,
        )
      : t(
          ` بدون پس‌انداز روی هم ${others} در دسترس داری.`,
          ` Without the savings you have ${others} at hand in all.`,
          ` لديك من دون المدخرات ${others} إجمالًا.`,
        );
  return goingOnWith(last, 'dues_covered', {
    text:
      t(
        `نه. در «${name}» ${own} هست و جمعش ${all} است؛ ${lacking} کم دارد.`,
        `No. “${name}” holds ${own}, and it comes to ${all}: ${lacking} is missing.`,
        `لا. في «${name}» ${own} والمجموع ${all}؛ ينقصه ${lacking}.`,
      ) + beside,
  });
}
const wages = /(?<!\p{L})حقوق\S{0,7}(?!\p{L})/u;

/** "حقوقمون میرسه بهش؟" after what is to be paid: both wages of a month. */
function coveredByWages(talk: Talk, { text, amounts, times }: Reading, last: Spoken): Outcome | undefined {
  const isAsked = suffices.test(text) && wages.test(text) && amounts.length + times.length === 0;
  const told = isAsked ? givenAt(talk) : undefined;
  const isOfSum = isOfDues(told) || /^(?:ledger|trend)$/.test(told?.intent ?? '');
  const sum = told && isOfSum ? firstSum(talk, told) : undefined;
  // A member named in the sentence narrows the question to that wage; otherwise the wages of the
  // household are asked for together.
  const member = talk.listener.members.find((name) => text.includes(name));
  const question = member ? `حقوق ${member} چقدره` : 'حقوقمون چقدره ماهی';
  // The wage is not worked out here but read from the answer to a question of its own. If that
  // answer has no sum, the road ends without a reply.
  const earned = sum && firstSum(talk, talk.askedAt([], question));
  if (!earned) return;
  const { t, money } = talk.listener.basis;
  const whose = member ? `حقوق ${member}` : 'حقوق‌ها روی هم';
  // The difference is shown without a sign, as the sentence says whether it is left or missing:
  // wages of 60 against 45 leave 15, and 45 against 60 lack 15.
  const [all, own, rest] = [sum, earned, Math.abs(earned - sum)].map((rials) => money.ofRials(rials));
  const answer =
    earned >= sum
      ? t(
          `بله. ${whose} ماهی ${own} است و جمعش ${all}؛ ${rest} می‌ماند.`,
          `Yes. The wages come to ${own} a month, and this to ${all}: ${rest} is left.`,
          `نعم. الرواتب ${own} شهريًا والمجموع ${all}؛ يبقى ${rest}.`,
        )
      : t(
          `نه. ${whose} ماهی ${own} است و جمعش ${all}؛ ${rest} کم است.`,
          `No. The wages come to ${own} a month, and this to ${all}: ${rest} is missing.`,
          `لا. الرواتب ${own} شهريًا والمجموع ${all}؛ ينقص ${rest}.`,
        );
  return goingOnWith(last, 'dues_covered', { text: answer });
}
/**
 * This stands below the functions that use it. That works because they run after the whole module
 * has been loaded.
 */
const suffices = /(?<!\p{L})(?:کفاف\S{0,2}|کافی|کافیه|کفایت|میرسه|می\u200c?رسد|بسه|جواب می\S+)(?!\p{L})/u;

const afterWage = /(?<!\p{L})بعد(?:\sاز)?\s(?:حقوق|دستمزد)\S*/u;

/** "اگه بذارم بعد حقوق چی" after whether something can be bought: the month ends with as much, wherever in it that is. */
function boughtLater(talk: Talk, reading: Reading, last: Spoken): Outcome | undefined {
  const given = last.turn.intent === 'afford' && afterWage.test(reading.text) ? givenAt(talk) : undefined;
  const { t, now, language, advice } = talk.listener.basis;
  const { date } = advice.nextIncome;
  // The next income has to fall in the current Jalali month. In a later month the end of this one
  // would no longer be the same, and the told answer could not be reused. A new sum in the
  // sentence also needs a fresh answer.
  if (!given?.answer || reading.amounts.length > 0 || monthNumber(toJalali(date)) !== monthNumber(toJalali(now)))
    return;
  const day = formatJalaliDateShort(date, now, language);
  // The verdict at the start is kept and the day of the wage is put in after it; the figures that
  // follow are left as they were. An answer that does not open with yes or no stays unchanged.
  const text = given.answer.text.replace(/^(بله|نه|Yes|No|نعم|لا)\.\s/u, (_, yesOrNo: string) =>
    t(
      `${yesOrNo}. حقوق بعدی ${day} می‌رسد و آخر ماه فرقی نمی‌کند: `,
      `${yesOrNo}. The next salary comes on ${day}, and the end of the month stays the same: `,
      `${yesOrNo}. يصل الراتب التالي في ${day} ولا يتغير آخر الشهر: `,
    ),
  );
  return goingOnWith(last, 'afford', { ...given.answer, text });
}

/** "بیشترش چی بود؟" after "خرج خونه این ماه", which was answered as all that was spent. */
function ofHousehold(talk: Talk, reading: Reading, { turn }: Spoken): Outcome | undefined {
  // The sentence names nothing, and the question before it was about household costs.
  const isAsked = reading.pieces.length === 0 && turn.intent === 'spent' && householdCosts.test(turn.question);
  const isOfAll = isAsked && wholeAndPart.test(givenAt(talk)?.answer?.text ?? '');
  if (!isOfAll) return;
  // The last turn is rewritten to ask about plain spending, as its answer covered all of it. "The
  // most of it" is then sought among all the spending and not in one category.
  const question = turn.question.replace(householdCosts, 'خرج');
  // The id is extended with the new wording, so the rewritten turn does not go under the id of the
  // real one.
  const before = { ...turn, id: `${turn.id} ${question}`, question };
  // The rewritten turn takes the place of the newest, and the older turns follow it unchanged.
  const outcome = talk.askedAt([before, ...talk.turns.slice(1)], reading.text);
  return isAnswered(outcome) ? outcome : undefined;
}
/**
 * With the m flag this may open any line of the answer, as the remark about the category comes
 * after the total.
 */
const wholeAndPart = /^(?:از آن برای دسته|Of that in the category|منها لفئة)/mu;

const changing = /(?<!\p{L})(?:تغییر|فرق|بیشتر|کمتر|زیاد|کم|رشد|بالا|پایین)/u;

const howMuchThen = /^(?:و\s)?[^؟?]*(?:چق\S*|چند|چی) ?(?:بود(?:ه|یم)?|داشتیم|می[\s\u200c]?شد)?(?: است)?\s*[؟?.]*$/u;

/** "شش ماه پیش چقدر بود؟" after all that is owned asks for no spending. */
function worthThen(talk: Talk, reading: Reading, last: Spoken): Outcome | undefined {
  const { times, pieces, amounts, text } = reading;
  const [time, ...others] = times;
  const isOfWealth = /^(?:everything|net_worth)$/.test(last.turn.intent ?? '') && howMuchThen.test(text);
  // The period must have ended by now; wealth at a day still to come cannot be looked up.
  const isGone = time !== undefined && +time.period.to <= talk.listener.basis.now;
  if (
    !isOfWealth ||
    !isGone ||
    others.length + pieces.length + amounts.length > 0 ||
    has(reading, 'spending', 'income')
  )
    return;
  // The time goes in as it was typed, so "شش ماه پیش" is read again by the same rules as in any
  // full question.
  const outcome = talk.askedAt([], `دارایی‌های ما ${typed(reading, time)} چقدر بود، جلو رفتیم یا عقب؟`);
  return isAnswered(outcome) ? { ...outcome, said: [] } : undefined;
}

/** "نسبت به یک سال قبل چه تغییری کرده؟" after all that is owned. */
function worthSince(talk: Talk, reading: Reading, last: Spoken): Outcome | undefined {
  const { times, pieces, text } = reading;
  const [time, ...others] = times;
  // A word of change is needed here, which sets this apart from the question above about how much
  // there was at that time.
  const isAsked = last.turn.intent === 'everything' && pieces.length + others.length === 0 && changing.test(text);
  const outcome = isAsked && time && talk.askedAt([], `دارایی ما نسبت به ${typed(reading, time)} چقدر فرق کرده؟`);
  return outcome && isAnswered(outcome) ? { ...outcome, said: [] } : undefined;
}

/** "نسبت به ماه پیش چطور؟" after what a coin costs. */
function priceSince(talk: Talk, { text, times, pieces, words }: Reading, last: Spoken): Outcome | undefined {
  const [time, ...others] = times;
  const isAsked = /^(?:price_of|prices)$/.test(last.turn.intent ?? '') && pieces.length + others.length === 0;
  // The time must follow a small word such as "به" in "نسبت به ماه پیش". A time that opens the
  // sentence has no word before it and fails the test.
  const isHeld = time !== undefined && /^(?:از|به|با)$/.test(words[time.from - 1]?.word ?? '');
  const [kind, ...more] = last.reading.pieces.flatMap(({ named }) => named.filter((one) => one.kind === 'asset'));
  // Spending and income have months to compare as well, so a sentence that names either of them is
  // not about the price.
  if (!isAsked || !isHeld || !kind || more.length > 0 || /خرج|درآمد/u.test(text)) return;
  // Just the words of the time are cut out, without the small word before them, since the new
  // question brings its own.
  const since = text.slice(words[time.from]!.from, words[time.to - 1]!.to);
  const outcome = talk.askedAt([], `${kind.name} نسبت به ${since} چقدر گران شده؟`);
  return isAnswered(outcome) ? { ...outcome, said: [kind.name] } : undefined;
}

const both =
  /^(?:و\s|خب\s|پس\s)?(?:(?:جمع|مجموع)(?:\s(?:این|آن|اون))?\s?(?:هر\s?دو|دو\s?تا)\S*|هر\s?دو\S*\s(?:روی هم|رو هم|با هم|جمعا))(?:\s(?:چق|چند|چه)\S*(?:\s\S+){0,2})?\s*[؟?.]*$/u;

/** "جمع هر دو؟" after two figures, one after the other. */
function sumOfBoth(talk: Talk, { text }: Reading, last: Spoken): Outcome | undefined {
  const [turn, earlier] = both.test(text) ? talk.turns : [];
  // Each of the two latest turns is answered again at its own place, and the first sum of each
  // answer is taken. A turn without a sum, or with zero, ends it.
  const [second, first] = [turn, earlier].map((one) => (one ? firstSum(talk, givenAt(talk, one)) : undefined));
  if (!first || !second) return;
  const { t, money } = talk.listener.basis;
  // The older figure is told first, in the order of the talk: 20 and then 30 gives 50, followed by
  // 20 and 30.
  const [sum, one, other] = [first + second, first, second].map((rials) => money.ofRials(rials));
  return goingOnWith(last, last.turn.intent, {
    text: t(
      `روی هم ${sum}: ${one} و ${other}.`,
      `${sum} altogether: ${one} and ${other}.`,
      `${sum} إجمالًا: ${one} و${other}.`,
    ),
  });
}

const toWhom = /^(?:و\s)?به\s(?:کی|چه کسی|کیا)\s(?:داد|دادیم|دادم|دادیمش|پرداخت)\p{L}*(?:\sکردیم)?\s*[؟?]*$/u;

/** "به کی دادیم؟" after the largest payments: the first of them says it. */
function paidTo(talk: Talk, { text }: Reading, last: Spoken): Outcome | undefined {
  // The list runs from the largest payment down, so its first line is the one meant by "it".
  const [largest] = (last.turn.intent === 'largest' && toWhom.test(text) && listTold(talk)?.lines) || [];
  return largest && goingOnWith(last, 'largest', { text: largest.text });
}

const leftOut = /^(?:و\s)?(?:بدون|منهای|غیر از|جز)\s.{2,40}$/u;

const netTold = /^(?:خالص دارایی|Your net worth|صافي ثروتك)/u;

/** "بدون ماشین" after the net worth, which goes on without the debts. */
function netWithout(talk: Talk, { text }: Reading, last: Spoken): Outcome | undefined {
  // The sentence must open with a word for leaving out, and the told answer must open with the net
  // worth.
  if (!leftOut.test(text) || !netTold.test(givenAt(talk)?.answer?.text ?? '')) return;
  // The leading "و" and a closing "چی" are cut off, so "و بدون ماشین چی؟" is asked as "خالص دارایی
  // بدون ماشین؟".
  const outcome = talk.askedAt([], `خالص دارایی ${text.replace(/^و\s|\s(?:چی|چطور|چقدر)(?=[؟?]|$)/gu, '')}`);
  return isAnswered(outcome) ? { ...outcome, said: [last.turn.question] } : undefined;
}

/**
 * Every entry checks for itself whether the sentence is its own and gives undefined if not. Most
 * of them look at the intent of the last turn, so a renamed intent has to be followed up in their
 * tests.
 */
const roads = [
  sumOfBoth,
  priceSince,
  worthThen,
  worthSince,
  paidTo,
  netWithout,
  ofHousehold,
  boughtLater,
  owedToPeople,
  heldAgainst,
  whichOfBoth,
  coveredBy,
  coveredByWages,
  installmentsLeft,
  ofThatKind,
  priceOfSome,
  withThat,
  stillOpen,
];

export const ofThat = firstOf(roads);

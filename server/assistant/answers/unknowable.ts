// What holds for every question: the money of others and the prices to come stand in no books, and a name may be borne by another
// kind of record than the one that was asked about.
import { dayMs } from '#core/model/day-number.ts';
import { formatPercent } from '#core/model/format.ts';
import { sourcesIn } from '../books/entries.ts';
import { filedIn } from '../books/picked.ts';
import { rulesOfFlow } from '../books/usual.ts';
import { type Answer, type Asked, type FormRow, inSlot, type Mark, naming } from '../form.ts';
import { read, refersBack, unitAsked } from '../referring-words.ts';
import type { NamedKind } from '../slots/names.ts';
import { namesNothing } from '../slots/slots.ts';
import { readPer, tellsTime } from '../slots/when.ts';
import { asksAdvice, asksSomething, speaksOfEarning, speaksOfSpending, tellingWords } from '../telling.ts';
import { isSelf } from '../words/people.ts';
import { asksWhichAccount, asksWhoOfUs, either, ofWages } from './compared.ts';
import { asksBothPrices, asksSinceWhen } from './dearer.ts';
import { asksFreeDays, asksSource, customer, speaksOfNeeds } from './foremost.ts';
import { outsideBooks, pricesToCome } from './outside.ts';
import { paidRelative } from './people.ts';
import { asksInterest, asksPace } from './sums.ts';
import { isOfHours, isOfWork } from './worked.ts';

/** They are about the money of whoever is named. */
const isOfOwnMoney = /^(?:earned|balance|account|assets?|saved|month)\./;

/** As others in the family call the two who earn. */
const ofFamily =
  /^(?:my )?(?:mom|mum|mommy|mummy|mama|dad|daddy|papa|son|daughter|(?:مامان|بابا|پدر)م?|پسرم|دخترم|عروسم|دامادم|ماما|ابني|بنتي|كنتي)$/iu;

/** Somebody whose name nothing bears: "رئیسم", "my neighbour". */
function ofStranger(asked: Asked): Answer | undefined {
  const { basis, form, slots, answerAs } = asked;
  // "Did I send mom her money?"
  if (!isOfOwnMoney.test(form) || (form === 'earned.came' && paidRelative(asked).length > 0)) return;
  // What was bought for my mother tells nothing of her wage.
  const isOfWage = /^earned\.(?:wage|came|when)$/.test(form);
  const came = filedIn(basis, 'daramad').map(({ title }) => title);
  const isKnown = (said: string) =>
    slots.named(said, 'account', 'person', 'rule', 'cheque', 'asset', 'belonging', 'goal').length > 0 ||
    slots.titles(said).some((title) => !isOfWage || came.includes(title) || ofWages.test(title)) ||
    slots.isCalled('بچه', said);
  // Only looked at, and not yet taken into account.
  const names = slots.marks.flatMap(({ slot, said }) => (slot.startsWith('who') ? said : []));
  const name = names.find((said) => ![namesNothing, isSelf, isKnown].some((is) => is(said)));
  if (!name) return;
  const others = slots.marks.filter(({ slot }) => slot !== 'who' && slot !== 'who2');
  const wages = ofFamily.test(name) && form.startsWith('earned.') ? answerAs('earned.wage', others) : undefined;
  const whoever = basis.t(`نمی‌دانم «${name}» کیست.`, `I do not know who “${name}” is.`, `لا أعرف من هو «${name}».`);
  if (wages?.facts?.rows?.length) return { ...wages, text: `${whoever} ${wages.text}` };
  return {
    text: basis.t(
      `پولی از «${name}» ثبت نشده است؛ من فقط حساب و کتاب خانه‌ی خودت را می‌دانم.`,
      `No money of “${name}” is recorded: I only know your own household’s.`,
      `لا مال مسجلًا لـ«${name}»؛ أعرف حسابات بيتك فقط.`,
    ),
    facts: {},
  };
}

/** Who asks what is left to pay to the furniture shop speaks of its cheque. */
const formsOfKinds: readonly (readonly [NamedKind, form: string])[] = [
  ['person', 'person.account'],
  ['cheque', 'cheque.when'],
  ['plan', 'loan.left'],
  ['goal', 'goal.saved'],
  ['belonging', 'asset.worth'],
];
const isOfOneKind = /^(?:earned|spent|thing|loan|cheque|owed|owing|balance)\./;
/** What is saved for a thing, or what it is worth, is no debt. */
const isOfDebt = /^(?:loan|cheque|owed|owing|balance)\./;

function ofAnotherKind({ form, slots, answerAs }: Asked, name: string): Answer | undefined {
  if (!isOfOneKind.test(form)) return;
  // "Is the elevator money paid?": what a debt is for stands beside it.
  const debt = form.startsWith('thing.') ? answerAs('person.account', [{ slot: 'what', said: name }]) : undefined;
  if (debt?.facts?.rows?.length) return { ...debt, isUnfounded: true };
  const [kind, told] = formsOfKinds.find(([one]) => slots.named(name, one).length > 0) ?? [];
  const isOwned = kind === 'goal' || kind === 'belonging';
  // What the garden is worth tells nothing of what it brought.
  const isOther = (isOwned && isOfDebt.test(form)) || (kind !== 'person' && /^(?:earned|spent)\./.test(form));
  if (!kind || !told || isOther) return;
  const isPerson = kind === 'person';
  // "رضا آخرین بار کی پول داد"
  const asPaid =
    isPerson && /^spent\.|^(?:earned|thing)\.(?:when|last|came|paid|list)$/.test(form) ? 'owed.back' : told;
  const answer = answerAs(asPaid, [{ slot: isPerson ? 'who' : 'what', said: name }]);
  // Whatever was asked of the right kind comes first.
  return answer.stranger === undefined ? { ...answer, isUnfounded: true } : undefined;
}

const isOfTrade = /^(?:world|plan\.(?:afford|if)|asset\.(?:worth|enough|profit)|price\.(?:then|change))$/;
/** "Buy gold now or wait?" has no yes: it hangs on the prices to come. */
function ofTrade({ form, slots, text, answerAs }: Asked): Answer | undefined {
  if (!isOfTrade.test(form) || slots.has('amount', 'each') || !asksAdvice(text)) return;
  // "Sell the dollars and pay off the fridge" is reckoned.
  const isAsset = (said: string) => slots.named(said, 'asset').length > 0;
  const inWords = tellingWords(text).flatMap((said) => (isAsset(said) ? { slot: 'what' as const, said } : []));
  const named = form === 'world' ? inWords : slots.naming('what', 'what2');
  const isTraded = named.length > 0 && named.every(({ said }) => isAsset(said));
  return isTraded ? answerAs('price.now', named) : undefined;
}

function withFuture(asked: Asked, answer: Answer): Answer {
  const { t, now } = asked.basis;
  const period = /^(?:price\.|asset\.worth$)/.test(asked.form) ? asked.slots.period() : undefined;
  // "تا عید" begins today.
  const isAhead =
    (asked.form === 'price.now' && asksAdvice(asked.text)) ||
    (period && (+period.from > now || (period.isRest && +(period.day ?? period.to) - now > dayMs)));
  if (!isAhead || !answer.facts) return answer;
  const advice = asksAdvice(asked.text)
    ? t('نمی‌گویم بخری یا بفروشی. ', 'I don’t say whether to buy or sell. ', 'لا أقول لك أن تشتري أو تبيع. ')
    : '';
  return { ...answer, text: `${advice}${pricesToCome(asked.basis)} ${t('الان:', 'Now:', 'الآن:')}\n\n${answer.text}` };
}

const ofOneSum = /^(?:earned\.(?:wage|last)|balance\.one|loan\.left|thing\.last)$/;

/** "Half of Amir's salary", "20 percent of it": the part comes first. */
function withPart({ basis, form, heard, slots, text }: Asked, answer: Answer): Answer {
  const { has, number } = read(text);
  const percent = has('half') ? 50 : has('percent') ? number : undefined;
  const rials = answer.facts?.rials;
  // "Sell half of the dollars and pay off the loan" asks for no half of the loan.
  const isForAnother = /^(?:plan|asset|due|cheque|it)\./.test(heard);
  if (!percent || !rials || !ofOneSum.test(form) || isForAnother || slots.has('when')) return answer;
  const [part, sum] = [formatPercent(percent, basis.language), basis.money.ofRials((rials * percent) / 100)];
  const told = basis.t(`${part} آن ${sum} است.`, `${part} of it is ${sum}.`, `${part} منه ${sum}.`);
  return { ...answer, text: `${told} ${answer.text}`, facts: { ...answer.facts, rials: (rials * percent) / 100 } };
}

const best =
  /(?<!\p{L})(?:بهترین|پر(?:درآمد|کار|فروش)[\p{L}\u200c]*ترین|best|busiest|[أا]حسن|[أا]فضل)(?!\p{L})(?:\s(\p{L}+))?/iu;
/** "بهترین ماه برای سفر" is still to come. */
const toDo = /(?:ماه|روز|month|day|شهر|يوم) (?:برای|واسه|to|لل\p{L}+|عشان)(?!\p{L})|saving|پس\u200c?انداز/iu;
/** "بهترین ماه ترجمه‌م کی بود", "يا يوم اشتغلت أحسن شي": when most came in. */
function bestTimeOf(text: string, heard: string): string | undefined {
  const [said, unit = ''] = best.exec(text) ?? [];
  if (!said || toDo.test(text) || /^(?:asset|price|loan|due|plan|goal|balance)/.test(heard)) return;
  const asked = unitAsked(text) ?? readPer(unit)?.per;
  return asked?.startsWith('month') ? 'earned.months' : asked === 'day' ? 'spent.day' : undefined;
}

/** "يعني سوا قديش عم نقبض رواتب", after the wages of one. */
const ofBoth =
  /(?<!\p{L})(?:(?:both|two) of us|together|دو ?\u200c?تا(?:یی|مون)|هر ?دو(?:تا)?مون|روی? ?هم|[إا]حنا ال[اإ]?[تث]نين|سوا|مع بعض)(?!\p{L})/iu;

/** The form of what some questions say by plain words, whatever else they sound like. @param before that of the last one */
export function plainlyAsked(text: string, heard: string, before?: string): string | undefined {
  const isOfCustomers = customer.test(text) && (best.test(text) || read(text).has('most'));
  if ((heard.startsWith('earned.') && asksSource(text)) || isOfCustomers) return 'spent.top';
  const bestTime = bestTimeOf(text, heard);
  if (bestTime || /^(?:help|plan\.(?:afford|monthly|if)$)/.test(heard) || !asksSomething(text)) return bestTime;
  // "How many days off did Amir take?" is told by the record of work.
  const isOfPay = isOfHours(text) || (/^(?:earned|asset|it)\./.test(heard) && refersBack(text));
  if (asksFreeDays(text)) return 'spent.day';
  if (before === 'earned.wage' && ofBoth.test(text) && !speaksOfSpending(text)) return before;
  if (isOfWork(text) || (before === 'work.days' && isOfPay)) return 'work.days';
  // "Nobody needs more than that. What did we spend on food?"
  if (speaksOfNeeds(text.split(/[.!]\s+/u).at(-1)!) && (speaksOfSpending(text) || heard.startsWith('spent.')))
    return 'spent.unusual';
  if (asksSinceWhen(text) || (/^(?:thing\.last|earned\.wage)$/.test(heard) && asksBothPrices(text)))
    return 'thing.dearer';
  if (asksWhichAccount(text)) return 'spent.versus';
  // "By how much last month?" goes on with what came in, too.
  const isMore = read(text).has('more', 'most', 'fewer', 'least');
  const isOfUs = asksWhoOfUs(text) && isMore;
  if ((heard === 'spent.versus' || isOfUs || (isMore && either.test(text))) && speaksOfEarning(text))
    return 'earned.compare';
  // "Who spent most in Azar?" asks for no category.
  if (isOfUs && heard.startsWith('spent.') && speaksOfSpending(text)) return 'spent.versus';
  if (asksInterest(text, heard)) return 'earned.sum';
  return asksPace(text, before) ? 'spent.rate' : undefined;
}

const [ofOnePayment, work] = [/^(?:thing|earned|which)\.(?:when|last|came)$/, 'freelance'];
const howMany = /(?<!\p{L})(?:چند ?تا|how many|كم|قديش|كام) (([\p{L}\u200c]+)(?: [\p{L}\u200c]+)?)/iu;
/** What names the payments, where the ear marked nothing: "when did Halden last pay me?", "چند تا بار برد" */
function asNamed(asked: Asked): [form: string, marks: readonly Mark[]] | undefined {
  const { form, slots, text } = asked;
  const [said] = customer.exec(text) ?? [];
  // Customers pay for one's own work, and no interest.
  if (said && /^(?:earned|thing|which)\.|^spent\.top$/.test(form) && !slots.all('what').includes(work)) {
    const as = ofOnePayment.test(form) ? 'earned.last' : form.startsWith('which') ? 'spent.top' : form;
    slots.in('who', 'what');
    const others = slots.marks.filter((mark) => !mark.said.includes(said));
    return [as, [...others, { slot: 'what', said: work }]];
  }
  const isCounted = (one: string) => !one.split(' ').every(tellsTime) && slots.titles(one).length > 0;
  const counted = /^(?:spent|earned|thing)\./.test(form) ? howMany.exec(text)?.slice(1).find(isCounted) : undefined;
  const isNamed = ({ slot, said }: Mark) =>
    [...naming, 'to'].includes(slot) && !(counted ? slots.isMember(said) : isSelf(said));
  const isMoved = form === 'moved.sum';
  if (slots.marks.some(isNamed) || !(isMoved || counted || ofOnePayment.test(form))) return;
  const [source, ...more] = counted ? [counted] : sourcesIn(asked, isMoved ? 'hazine' : 'daramad');
  if (!source || more.length > 0) return;
  return [isMoved ? 'spent.sum' : form, [...inSlot(slots.marks, 'what', 'who'), { slot: 'what', said: source }]];
}

export const withinBooks = (row: FormRow): FormRow => ({
  ...row,
  tell: (asked) => {
    const { basis, form, slots, text } = asked;
    const isOfOne = slots.marks.some(({ slot, said }) => slot === 'who' && text.includes(said) && !ofBoth.test(said));
    if (form === 'earned.wage' && ofBoth.test(text) && !isOfOne && slots.has('who', 'what')) {
      slots.in('who', 'who2', 'what', 'per');
      // Who drives a taxi has no wage.
      const own = rulesOfFlow(basis, 'daramad').length > 1 ? form : 'earned.sum';
      return asked.answerAs(own, [...slots.in('when'), { slot: 'per', said: 'ماهی' }]);
    }
    const named = asNamed(asked);
    if (named) return { ...asked.answerAs(...named), own: named[1] };
    const outside = outsideBooks(asked) ?? ofStranger(asked) ?? ofTrade(asked);
    if (outside) return outside;
    const answer = row.tell(asked);
    const other = answer.stranger === undefined ? undefined : ofAnotherKind(asked, answer.stranger);
    return other ?? withPart(asked, withFuture(asked, answer));
  },
});

// What holds for every question: the money of others and the prices to come stand in no books, and a name may be borne by another
// kind of record than the one that was asked about.
import { dayMs } from '#core/model/day-number.ts';
import { formatPercent } from '#core/model/format.ts';
import type { Answer, Asked, FormRow } from '../form.ts';
import { read } from '../referring-words.ts';
import type { NamedKind } from '../slots/names.ts';
import { namesNothing } from '../slots/slots.ts';
import { asksAdvice, asksSomething, speaksOfSpending, tellingWords } from '../telling.ts';
import { asksWhichAccount, asksWhoOfUs } from './compared.ts';
import { asksBothPrices, asksSinceWhen } from './dearer.ts';
import { asksFreeDays, asksSource, speaksOfNeeds } from './foremost.ts';
import { outsideBooks, pricesToCome } from './outside.ts';
import { asksPace } from './sums.ts';
import { isOfHours, isOfWork } from './worked.ts';

/** They are about the money of whoever is named. */
const isOfOwnMoney = /^(?:earned|balance|account|assets?|saved|month)\./;

/** Somebody whose name nothing bears: "رئیسم", "my neighbour". */
function strangerIn({ form, slots }: Asked): string | undefined {
  if (!isOfOwnMoney.test(form)) return;
  // What was bought for my mother tells nothing of her wage.
  const isOfWage = /^earned\.(?:wage|came|when)$/.test(form);
  const isKnown = (said: string) =>
    slots.named(said, 'account', 'person', 'rule', 'asset', 'belonging', 'goal').length > 0 ||
    (!isOfWage && slots.titles(said).length > 0) ||
    slots.isCalled('بچه', said);
  // Only looked at, and not yet taken into account.
  return slots.marks.find(({ slot, said }) => slot.startsWith('who') && !namesNothing(said) && !isKnown(said))?.said;
}

/** As others in the family call the two who earn. */
const ofFamily =
  /^(?:my )?(?:mom|mum|mommy|mummy|mama|dad|daddy|papa|son|daughter|(?:مامان|بابا|پدر)م?|پسرم|دخترم|عروسم|دامادم|ماما|ابني|بنتي|كنتي)$/iu;

function ofStranger({ basis: { t }, form, slots, answerAs }: Asked, name: string): Answer {
  const others = slots.marks.filter(({ slot }) => slot !== 'who' && slot !== 'who2');
  const wages = ofFamily.test(name) && form.startsWith('earned.') ? answerAs('earned.wage', others) : undefined;
  if (wages?.facts?.rows?.length)
    return {
      ...wages,
      text: `${t(`نمی‌دانم «${name}» کدام‌یک است.`, `I do not know who “${name}” is.`, `لا أعرف من هو «${name}».`)} ${wages.text}`,
    };
  return {
    text: t(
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
const isOfOneKind = /^(?:earned|thing|loan|cheque|owed|owing|balance)\./;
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
  const isOther = (isOwned && isOfDebt.test(form)) || (kind !== 'person' && form.startsWith('earned.'));
  if (!kind || !told || isOther) return;
  const isPerson = kind === 'person';
  // "رضا آخرین بار کی پول داد"
  const asPaid = isPerson && /^(?:earned|thing)\.(?:when|last|came|paid|list)$/.test(form) ? 'owed.back' : told;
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

/** "Who spent most in Azar?" asks for no category. */
const isOfPeople = ({ form, slots, text }: Asked): boolean =>
  form.startsWith('spent.') &&
  form !== 'spent.versus' &&
  asksWhoOfUs(text) &&
  read(text).has('more', 'most', 'fewer', 'least') &&
  !slots.has('what', 'who', 'account');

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

/** The form of what some questions say by plain words, whatever else they sound like. @param before that of the last one */
export function plainlyAsked(text: string, heard: string, before?: string): string | undefined {
  if (/^(?:help|plan\.(?:afford|monthly|if)$)/.test(heard) || !asksSomething(text)) return;
  // "How many days off did Amir take?" is told by the record of work.
  if (isOfWork(text) || (before === 'work.days' && isOfHours(text))) return 'work.days';
  if (asksFreeDays(text)) return 'spent.day';
  if (speaksOfNeeds(text) && (speaksOfSpending(text) || heard.startsWith('spent.'))) return 'spent.unusual';
  if (asksSinceWhen(text) || (heard === 'thing.last' && asksBothPrices(text))) return 'thing.dearer';
  if (asksWhichAccount(text)) return 'spent.versus';
  if (heard.startsWith('earned.') && asksSource(text)) return 'spent.top';
  return asksPace(text, before) ? 'spent.sum' : undefined;
}

export const withinBooks = (row: FormRow): FormRow => ({
  ...row,
  tell: (asked) => {
    const outside = outsideBooks(asked);
    if (outside) return outside;
    if (isOfPeople(asked)) return asked.answerAs('spent.versus');
    const stranger = strangerIn(asked);
    if (stranger) return ofStranger(asked, stranger);
    const trade = ofTrade(asked);
    if (trade) return trade;
    const answer = row.tell(asked);
    const other = answer.stranger === undefined ? undefined : ofAnotherKind(asked, answer.stranger);
    return other ?? withPart(asked, withFuture(asked, answer));
  },
});

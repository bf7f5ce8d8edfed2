// What holds for every question: the money of others and the prices to come stand in no books, and a name may be borne by another
// kind of record than the one that was asked about.
import { dayMs } from '#core/model/day-number.ts';
import type { Answer, Asked, FormRow } from '../form.ts';
import type { NamedKind } from '../slots/names.ts';

/** They are about the money of whoever is named. */
const isOfOwnMoney = /^(?:earned|balance|account|assets?|saved|month)\./;
const isOfPrices = /^(?:price\.|asset\.worth$)/;

/** Somebody whose name nothing bears: "رئیسم", "my neighbour". */
function strangerIn({ form, slots }: Asked): string | undefined {
  if (!isOfOwnMoney.test(form)) return;
  // What was bought for my mother tells nothing of her wage.
  const isOfWage = /^earned\.(?:wage|came|when)$/.test(form);
  const isKnown = (said: string) =>
    slots.named(said, 'account', 'person', 'rule', 'asset', 'belonging', 'goal').length > 0 ||
    (!isOfWage && slots.titles(said).length > 0) ||
    slots.isCalled('بچه', said);
  return slots.all('who', 'who2').find((said) => !isKnown(said));
}

/** As others in the family call the two who earn. */
const ofFamily =
  /^(?:my )?(?:mom|mum|mommy|mummy|mama|dad|daddy|papa|son|daughter|(?:مامان|بابا|پدر)م?|پسرم|دخترم|عروسم|دامادم|ماما|ابني|بنتي|كنتي)$/iu;

function ofStranger({ basis: { t }, form, slots, answerAs }: Asked, name: string): Answer {
  const others = slots.marks.filter(({ slot }) => slot !== 'who');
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

const isOfTrade = /^(?:plan\.(?:afford|if)|asset\.(?:worth|enough|profit)|price\.(?:then|change))$/;
const better =
  /(?<!\p{L})(?:better|best time|(?:good|right) time|should|worth (?:it|\w+ing)|wait|بهتر\p{L}*|(?:به ?)?صرفه|صبر|وقتش\p{L}*|وقت خوبی\p{L}*|[أا]حسن|[أا]فضل|[أن]نتظر|انتظر|[أن]صبر|وقت مناسب|يسوى(?= [أان])|يستاهل)(?!\p{L})/iu;

/** "Buy gold now or wait?" has no yes: it hangs on the prices to come. */
function ofTrade({ form, slots, text, answerAs }: Asked): Answer | undefined {
  if (!isOfTrade.test(form) || slots.has('amount', 'each') || !better.test(text)) return;
  // "Sell the dollars and pay off the fridge" is reckoned.
  const named = slots.naming('what', 'what2');
  const isTraded = named.length > 0 && named.every(({ said }) => slots.named(said, 'asset').length > 0);
  return isTraded ? answerAs('price.now', named) : undefined;
}

function withFuture(asked: Asked, answer: Answer): Answer {
  const { t, now } = asked.basis;
  const period = isOfPrices.test(asked.form) ? asked.slots.period() : undefined;
  // "تا عید" begins today.
  const isAhead =
    (asked.form === 'price.now' && better.test(asked.text)) ||
    (period && (+period.from > now || (period.isRest && +(period.day ?? period.to) - now > dayMs)));
  if (!isAhead || !answer.facts) return answer;
  const then = t(
    'قیمت‌های آینده را هیچ‌کس نمی‌داند. الان:',
    'Nobody knows what prices will be. Now:',
    'لا أحد يعرف الأسعار القادمة. الآن:',
  );
  return { ...answer, text: `${then}\n\n${answer.text}` };
}

export const withinBooks = (row: FormRow): FormRow => ({
  ...row,
  tell: (asked) => {
    const stranger = strangerIn(asked);
    if (stranger) return ofStranger(asked, stranger);
    const trade = ofTrade(asked);
    if (trade) return trade;
    // "When did Mina last pay?"
    const isOfPerson = /^thing\.(?:when|last)$/.test(asked.form) && !asked.slots.has('what', 'what2');
    const isOwed = isOfPerson && asked.slots.all('who').some((said) => asked.slots.named(said, 'person').length > 0);
    const answer = isOwed ? asked.answerAs('owed.back') : row.tell(asked);
    const other = answer.stranger === undefined ? undefined : ofAnotherKind(asked, answer.stranger);
    return other ?? withFuture(asked, answer);
  },
});

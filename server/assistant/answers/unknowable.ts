// What holds for every question: the money of others and the prices to come stand in no books, and a name may be borne by another
// kind of record than the one that was asked about.
import { dayMs } from '#core/model/day-number.ts';
import type { Answer, Asked, FormRow } from '../form.ts';
import type { NamedKind } from '../slots/names.ts';
import { comparable, sameThings } from '../slots/same-things.ts';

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

/** As children call the two who earn; "my mother" is somebody else. */
const parent = /^(?:mom|mum|mommy|mummy|mama|dad|daddy|papa|مامان|بابا|ماما)$/iu;

function ofStranger({ basis: { t }, form, slots, answerAs }: Asked, name: string): Answer {
  const { members } = slots;
  const wages = parent.test(name) && form.startsWith('earned.') ? answerAs('earned.wage', []) : undefined;
  if (wages?.facts?.rows?.length)
    return {
      ...wages,
      text: `${t(`نمی‌دانم «${name}» کدام‌یک است.`, `I do not know who “${name}” is.`, `لا أعرف من هو «${name}».`)} ${wages.text}`,
    };
  if (parent.test(name) && members.length > 0)
    return {
      text: t(`«${name}» کدام‌یک است؟`, `Who is “${name}”?`, `من هو «${name}»؟`),
      ask: { slot: 'who', options: members.map((one) => ({ said: one, label: one })) },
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
  // "The money in the fund" lies on no account.
  const fund = form.startsWith('balance.') && slots.named(name, 'asset').length > 0;
  const held = fund ? answerAs('asset.worth', [{ slot: 'what', said: name }]) : undefined;
  if (held?.facts?.rows?.length) return { ...held, isUnfounded: true };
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

/** The landlord gets the rent, and no debt is written down for it. */
function ofLandlord({ form, slots, answerAs }: Asked): Answer | undefined {
  const isHis = (said: string) =>
    sameThings.get(comparable(said))?.join(' ') === landlord && slots.named(said, 'person').length === 0;
  if (!/^(?:owing|person)\.|^earned\.(?:came|last|wage|when)$/.test(form) || !slots.all('who', 'what').some(isHis))
    return;
  const rent = answerAs(/\.(?:paid|came|last|wage)$/.test(form) ? 'thing.paid' : 'thing.next', [
    { slot: 'what', said: 'اجاره' },
  ]);
  return rent.facts && rent;
}
const landlord = comparable('صاحبخونه');

function withFuture(asked: Asked, answer: Answer): Answer {
  const { t, now } = asked.basis;
  const period = isOfPrices.test(asked.form) ? asked.slots.period() : undefined;
  // "تا عید" begins today.
  const isAhead = period && (+period.from > now || (period.isRest && +(period.day ?? period.to) - now > dayMs));
  if (!isAhead || !answer.facts) return answer;
  // What coming prices will do to all that is owned is no other question.
  if (asked.form === 'price.effect') return asked.answerAs('price.then');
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
    const rent = ofLandlord(asked);
    const stranger = rent ? undefined : strangerIn(asked);
    if (stranger) return ofStranger(asked, stranger);
    const answer = rent ?? row.tell(asked);
    const other = answer.stranger === undefined ? undefined : ofAnotherKind(asked, answer.stranger);
    return other ?? withFuture(asked, answer);
  },
});

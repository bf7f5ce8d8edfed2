// What a month's cost, wage or installment would become: "اگه اجاره دو برابر بشه", "10% more", "if we paid it off"; and what a loan
// would cost that nobody has taken yet.
import { worthOf } from '#core/model/account-balance.ts';
import { toLatinDigits } from '#core/model/format.ts';
import { estimateBankLoan } from '#core/model/installments/loan-estimate.ts';
import { planRemaining } from '#core/model/installments/plan.ts';
import { Aghsat } from '#core/model/records/aghsat.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import { rialsOfDue, type ToPay } from '../books/dues.ts';
import { type HeldKind, kindsSaid } from '../books/held.ts';
import { openWith, openWithPeople } from '../books/people.ts';
import { accountsNamed, accountsOf } from '../books/usual.ts';
import { type Answer, type Asked, type Mark, markOf, unmarked } from '../form.ts';
import { read } from '../referring-words.ts';
import { joined, leaves, missing, unknown } from '../say.ts';
import { type Money, nearestSum, sumsIn } from '../slots/money.ts';
import { denied, tellingWords } from '../telling.ts';
import { accountOf, areMany, nextOfEach, saysBehind } from './dues.ts';

/** Who asks first speaks of millions. In rials. */
export const usualPlan = 100_000_000;

const word = (words: string) => new RegExp(`(?<!\\p{L})(?:${words})(?!\\p{L})`, 'iu');
const rises = word(
  'زياد[ةه]|[إا]ضافي[ةه]?|[يت]?زاد|[يت]زيد|[يت]زود|[يت]?رتفع|[اإ]رتفع|[يت]غلى|rises?|rose|raised?|increases?d?|goes up|went up|go up|more|add|extra|higher|بیشتر|زیاد|زیادتر|اضافه|افزایش|گرون\\p{L}*|گران\\p{L}*|بالا',
);
export const saysIf = (text: string): boolean => /(?<!\p{L})(?:اگ[ره]|if|و?(?:لو|[إا]ذا))(?!\p{L})/iu.test(text);
export const sells = /(?<!\p{L})(?:ب\u200c?فروش\p{L}*|sell|sold|[أن]?بيع\p{L}*|بع(?:ت|نا)\p{L}*)(?!\p{L})/iu;
const buys =
  /(?<!\p{L})(?:(?:ب|می\u200c?)?خر(?!ج)\p{L}*|(?:ب|می\u200c?)گیر\p{L}*|می\u200c?ش\p{L}+ گرفت|buy|bought|get|got|نشتر\p{L}*|[أا]شتر\p{L}*)(?!\p{L})/iu;
export const saysBuy = (text: string): boolean => buys.test(text);
export const saysMore = (text: string): boolean => rises.test(text);
const falls = word(
  'less|fewer|lower|cheaper|falls?|fell|drops? by|goes down|went down|cut by|کمتر|ارزون\\p{L}*|ارزان\\p{L}*|پایین|کاهش|کم (?:بشه|شود|شه)|أقل|[يت]نقص|[يت]نخفض|[اإ]نخفض|[يت]رخص',
);
const twice = word(
  'دو ?\\u200c?برابر\\p{L}*|دوبل\\p{L}*|doubles?d?|doubling|twice|(?:ال)?ضعف|[يت]تضاعف|[يت]ضاعف|قسطين|(?:دو|2) ?(?:تا )?قسط|two (?:instal{1,2}ments|payments)',
);
const percent = /([\d.]+)\s?(?:%|٪|درصد|per ?cent|بالم[ئي]?[ةه]|في الم[ئي]?[ةه])/iu;

const ofPiece = word('لیتری|کیلویی|گرمی|دونه\u200c?ای|(?:a|per) (?:litre|liter|kilo|gram)|(?:ال)?(?:لتر|كيلو)');

export function percentIn(text: string): number | undefined {
  const { has, number } = read(text);
  return Number(percent.exec(toLatinDigits(text))?.[1] ?? (has('percent') ? number : 0)) || undefined;
}

/** How many times as much as now, where that is said. */
function factorIn(text: string): number | undefined {
  const { has } = read(text);
  const told = percentIn(text);
  if (told) return 1 + (falls.test(text) ? -told : told) / 100;
  if (twice.test(toLatinDigits(text))) return 2;
  return has('half') ? 1 / 2 : undefined;
}

/**
 * In rials; undefined where it is only said that it rises or falls. What nothing is said of is dropped.
 * @param present what it is now
 */
export function becomes(text: string, present: number, told?: Money): number | undefined {
  const isLess = falls.test(text);
  // What a litre costs tells nothing of a month.
  if (ofPiece.test(text)) return;
  // "بیست و پنج درصد" are no 25 million.
  if (told?.rials && !percentIn(text)) {
    const sum = nearestSum(told, present || usualPlan);
    // What rises to less than it is now rises by so much: "إذا زاد الإيجار ٥ مليون".
    if (sum < present && (isLess || rises.test(text))) return isLess ? present - sum : present + sum;
    return sum;
  }
  const factor = factorIn(text);
  if (factor !== undefined) return factor * present;
  return isLess || rises.test(text) ? undefined : 0;
}

/** "What would ten grams bring?" */
export const gramsSaid = (text: string): number | undefined =>
  read(/([\p{L}\p{N}.]+)\s?\u200c?(?:گرم|grams?|[غج]رام)/iu.exec(text)?.[1] ?? '').number;

const aLoan = word('(?:وام|تسهیلات)\\p{L}*|loan|mortgage|borrow\\p{L}*|(?:ال)?قرض|(?:ال)?سلف[ةه]');
const length = /([\p{L}\d]+)\s?\u200c?(?:(ماه|months?|شهر|أشهر|اشهر|قسط|instal)|سال|years?|سن[ةو])/iu;
/** Who asks first speaks of so much. In rials. */
const usualLoan = 1_000_000_000;

export const mustMove = /(?<!\p{L})(?:باید|لازم\p{L}*|should|(?:need|have) to|خاص(?:ني|نا))(?!\p{L})/iu;

export const monthlySaid =
  /(?:هر|در) ماه|ماهی|ماهانه|(?:a|per|each|every) (?:(?:normal|usual|typical|average) )?month|monthly|كل شهر|بالشهر|شهري/iu;

/** The first sum that is said, whether the ear marked it or not. */
export function amountIn(text: string): readonly Mark[] {
  const [sum] = sumsIn(text);
  return markOf('amount', sum && text.slice(sum.from, sum.to));
}

/** "۶ ماهه", "in 24 installments", "5 ساله" */
export function monthsSaid(text: string): number | undefined {
  const [, long, isOfMonths] = length.exec(toLatinDigits(text)) ?? [];
  const count = read(long ?? '').number;
  return count && count * (isOfMonths ? 1 : 12);
}

/** "قسط وام ۳۰۰ میلیونی ۵ ساله با سود ۱۸ درصد چقدر میشه": as banks reckon. */
export function newLoan({ basis: { t, money }, slots, text }: Asked): Answer | undefined {
  const sum = slots.money();
  const rate = percent.exec(toLatinDigits(text))?.[1];
  if (!sum?.rials || !aLoan.test(text) || (!rate && slots.has('per', 'each'))) return;
  const months = monthsSaid(text);
  const rials = nearestSum(sum, usualLoan);
  const found = rate && months ? estimateBankLoan(rials, Number(rate), months) : undefined;
  if (!found) return missing(t('هر قسطش چقدر است؟', 'How much is each installment?', 'كم كل قسط؟'), 'each');
  const [each, interest] = [found.monthly, found.interest].map((one) => money.ofRials(one));
  return {
    text: t(
      `هر قسطش حدود ${each} می‌شود؛ سودش روی هم ${interest}.`,
      `Each installment would be about ${each}, with ${interest} of interest in all.`,
      `يكون كل قسط نحو ${each}، والفائدة إجمالًا ${interest}.`,
    ),
    facts: { rials: found.monthly },
  };
}

/** Whatever else they owe us. */
export const owedTo = ({ basis, slots }: Pick<Asked, 'basis' | 'slots'>, said: string): number =>
  openWith(slots, openWithPeople(basis), said).reduce((sum, { rials }) => sum + Math.max(-rials, 0), 0);

/** "با کل پولم" */
export const ofAllMoney =
  /(?<!\p{L})(?:کل|همه(?:\s?\u200c?ی)?|تمام|all|كل)\s(?:of\s)?(?:(?:my|our|the)\s)?(?:پول|money|cash|فلوس|مصاري)/iu;

/** "با پول پس‌انداز" */
export const placeIn = ({ basis, slots, text }: Asked): string | undefined =>
  slots.all('account')[0] ??
  slots.accountIn(text.replace(/(?<!\p{L})(?:پول|فلوس)\s/gu, '')) ??
  accountsOf(basis).find(({ name }) => text.includes(name))?.name;

/** What lies there once so much was paid from an account, from those just told, or from all: who asks that wants no "yes". */
export function leftAfter({ basis, slots, told }: Asked, account: string | undefined, rials: number): Answer {
  const { t, money, rates } = basis;
  const all = accountsOf(basis);
  const isTold = ({ id }: { readonly id: string }) => told[0]?.facts.rows?.some((row) => row.id === id);
  const named = account ? accountsNamed({ basis, slots }, account) : all.filter(isTold);
  if (account && named.length === 0) return unknown(basis, account);
  const those = named.length > 0 ? named : all;
  const held = those.reduce((sum, one) => sum + worthOf(one, rates), 0);
  const left = held - rials;
  const [paid, now, rest] = [Math.abs(rials), held, Math.abs(left)].map((sum) => money.ofRials(sum));
  const names = those.map(({ name }) => t(`«${name}»`, `“${name}”`, `«${name}»`));
  const [where, is] = [joined(basis, names), leaves(basis, left)];
  return {
    text: t(
      `بعد از ${paid}، در ${where} ${rest} ${is} (الان ${now}).`,
      `After ${paid}, ${rest} ${is} on ${where} (now ${now}).`,
      `بعد ${paid} ${is} ${rest} في ${where} (الآن ${now}).`,
    ),
    facts: { rials: left, yes: left >= 0, rows: those.map((one) => ({ kind: 'account', id: one.id, name: one.name })) },
  };
}

/** "If we pay Mina and Fathi, or the rent, what is left in the house account?" */
export function leftThere(asked: Asked, usual?: HeldKind): Answer | undefined {
  const { basis, slots, text } = asked;
  const { has } = read(text);
  const isAfter = has('account') && (saysBehind.test(text) || has('paid'));
  // What is left of a wage is no balance.
  const isOfWage = has('wages') && !has('account') && !/(?<!\p{L})توی? حقوق/u.test(text);
  if ((has('left') ? isOfWage : !isAfter) || denied.test(text)) return;
  // «گوشی الهام» is none of her accounts.
  const things = slots.marks.filter(({ said }) => slots.named(said, 'plan', 'cheque').length > 0);
  const dues = nextOfEach(asked);
  // "After the car's installment, what is left on the account?": on that from which it is paid.
  const own = isAfter && dues[0] ? accountsOf(basis).find(({ id }) => id === accountOf(dues[0]!)) : undefined;
  const account = placeIn({ ...asked, text: unmarked(text, things) }) ?? own?.name;
  // "What is left for me this month after the installments?": of all that there is
  const around = text.split(saysBehind);
  const [time] = slots.timesIn(around.join(' , '));
  if (!account && time && has('left') && tellingWords(around.at(-1)!).some(areMany))
    return asked.answerAs('plan.month_end', [{ slot: 'when', said: time.said }]);
  // "What is left to pay to Reza?" supposes nothing.
  const part = slots.with(amountIn(text)).money();
  const isOfAll = !asked.heard.startsWith('it.') && saysIf(text) && !part && !sells.test(text);
  if (!account && !isOfAll) return;
  const ofDues = account ? dues.reduce((sum, one) => sum + rialsIn(asked, one), 0) : 0;
  const owed =
    allCalled(asked) ?? (ofDues > 0 ? { rials: ofDues, text: '' } : undefined) ?? (usual && allCalled(asked, [usual]));
  if (!owed?.rials) return;
  // "If I pay him 5 million from there"
  const left = leftAfter(asked, account, part ? nearestSum(part, owed.rials) : owed.rials);
  // Of what the debts consist nobody has to guess.
  return { ...left, text: `${left.text}\n\n${owed.text}`.trim() };
}

export const leftOfLoan = ({ recordsOf, rates }: Basis, id: string): number | undefined => {
  const loan = recordsOf('aghsat', Aghsat).find((one) => one.id === id);
  return loan && (rates.inRials(planRemaining(loan), loan.currencyId ?? '') ?? undefined);
};

/** Who pays a loan off pays more than its next installment. */
const rialsIn = ({ basis, slots, text }: Asked, due: ToPay): number => {
  const [plan] = paysOff.test(text) ? slots.named(due.title ?? '', 'plan') : [];
  return (plan && leftOfLoan(basis, plan.id)) || rialsOfDue(basis, due);
};
const paysOff =
  /(?<!\p{L})(?:تسویه|صاف|یک?\s?\u200c?جا|pa(?:y|id|ying) (?:\S+ ){0,3}off|settle\p{L}*|[أن]?سد+د? كل\p{L}*|كله)(?!\p{L})/iu;

/** "پول فتحی و مینا رو بدم", and "پول داداش", where a note tells whose it is */
function owedToThose({ basis, slots, text }: Asked): number {
  const isPerson = (said: string) => slots.named(said, 'person').length > 0 || slots.isRelative(said);
  const whom = slots.all('who', 'who2');
  const others = tellingWords(text).filter((word) => !whom.some((one) => one.includes(word)));
  const said = [...whom, ...others].filter(isPerson);
  const open = openWithPeople(basis);
  const people = new Set(said.flatMap((one) => openWith(slots, open, one)));
  return [...people].reduce((sum, { rials }) => sum + Math.max(-rials, 0), 0);
}

/** "Would the car cover the loans?": all of each kind that is called. */
export function allCalled(asked: Asked, kinds = kindsCalled(asked.text)) {
  const { answerAs } = asked;
  const people = owedToThose(asked);
  // "Mina and the fridge"
  const loans = people > 0 ? nextOfEach(asked).filter(({ kind }) => kind === 'aghsat') : [];
  if (people > 0) return { rials: loans.reduce((sum, one) => sum + rialsIn(asked, one), people), text: '' };
  const lists = { debt: 'owing.all', plan: 'loans.all', cheque: 'cheques.given' } as const;
  // Debts hold the loans.
  const isMeant = (kind: keyof typeof lists) => kinds.includes(kind) && !(kind === 'plan' && kinds.includes('debt'));
  const found = (Object.keys(lists) as (keyof typeof lists)[]).filter(isMeant).map((kind) => answerAs(lists[kind], []));
  const rials = found.reduce((sum, { facts }) => sum + Math.abs(facts?.rials ?? 0), 0);
  return found.length > 0 ? { rials, text: found.map(({ text }) => text).join('\n\n') } : undefined;
}

const kindsCalled = (text: string): readonly HeldKind[] =>
  (text.match(/[\p{L}\u200c]+/gu) ?? []).flatMap((word) =>
    areMany(word) || text.includes(`every ${word}`) ? kindsSaid(word) : [],
  );

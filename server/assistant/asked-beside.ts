// What is asked beside the figures just told: how much a month it is, how it stands to another time or account, what it would buy.
import { type Mark, type Meant, markOf, type Told } from './form.ts';
import { focusOf, named } from './just-told.ts';
import { isOfQuestion, type Said } from './referring-words.ts';
import { replaced } from './replaced.ts';
import { nearestSum, sumsIn } from './slots/money.ts';
import { isThing } from './slots/same-things.ts';
import { namesNothing, type Slots } from './slots/slots.ts';
import { readPer } from './slots/when.ts';
import { speaksOfSpending, tellingWords } from './telling.ts';

export type Meaning = Meant | undefined;

export const rialsInToman = 10;

/** The same of another time. */
export const at = (marks: readonly Mark[], said: string): readonly Mark[] => replaced(marks, [{ slot: 'when', said }]);

/** What has a sum that is still to be paid. */
export const isToPay = /^(?:cheque|due|owing|thing)\.|^cheques\.given$|^loan\.(?:next|size|paid)$/;

export const covers =
  /(?<!\p{L})(?:در ?می\u200c?اد|جور می\u200c?شه|کافیه?|کفاف\p{L}*|cover|enough|would .+ do|[يت](?:كفي|غطي))(?!\p{L})/iu;

export const ofTimes = /^(?:spent|earned|thing)\./;

/** "per week", "ماهی چقدر؟" */
function rateIn({ names, has, unit }: Said, told: readonly Told[], slots: Slots): Meant | undefined {
  const [{ form, marks }, before] = told as [Told, Told?];
  // Of wages "in a year" is no year in which they came.
  const isRate = has('rate', 'each', 'mean') || (form === 'earned.wage' && !has('before', 'newest', 'most', 'least'));
  const isOther = has('together', 'difference', 'before', 'after');
  // "How much a year is that?", of what is the same each month
  const isFixed = names.length === 0 && !isOther && /^(?:due\.fixed|loans\.month|loan\.size|plan\.save)$/.test(form);
  if (isFixed && unit && readPer(unit)?.per === 'year' && has('rate', 'each'))
    return { form: 'it.part', marks: [{ slot: 'count', said: '12' }] };
  if (!unit || !isRate || names.length > 0 || !ofTimes.test(form) || isOther) return;
  // "A month?", after what it was this month, is asked of all that is known.
  const then = slots.with(marks).period();
  const isShort = then?.kind === readPer(unit)?.per;
  const others = marks.filter(({ slot }) => slot !== 'per' && !(isShort && slot === 'when'));
  const isEarned = /^earned/.test((form.startsWith('thing.') && before?.form) || form);
  // "اليوم" alone is today.
  const per: Mark = { slot: 'per', said: unit.replace(/^و?ال/u, '') };
  return { form: isEarned ? 'earned.sum' : 'spent.rate', marks: [...others, per] };
}

export const inParts =
  /(?<!\p{L})(?:و?(?:بال|ب|ال|عال)?(?:ت|ن|أ)?قسي?[ّ]?ط\p{L}*|(?:بال|ب|ال)?[أا]قساط\p{L}*|instal?lments?|spread|(?:over|across|pay(?:ing)?(?: it| that| them)? in|طی|على)(?=\s\S+\s(?:months?|ماه|أ?شهر|شهور)))(?!\p{L})/iu;
const atOnce = /(?<!\p{L})(?:نقد[یاً]*|یک\s?\u200c?جا|cash|outright|at once|كاش)(?!\p{L})/iu;
/** Who asks first speaks of millions. */
const usualPlan = 100_000_000;
/** "Can we buy it for 60 million?", and then "in 12 instalments?": each of those. */
function inInstalments(text: string, { number = 0, unit, names, has }: Said, told: Told, slots: Slots): Meaning {
  const { form, marks } = told;
  const thing = marks.filter(({ slot }) => slot === 'what');
  // "نقدی چی ۲۸ تومن", after so much a month
  const [price] = form === 'plan.monthly' && atOnce.test(text) ? sumsIn(text) : [];
  if (price)
    return { form: 'plan.afford', marks: [...thing, { slot: 'amount', said: text.slice(price.from, price.to) }] };
  if (!/^plan\.(?:afford|if)$/.test(form)) return;
  // "ماهی ۴ تومن" is what each of them costs.
  const isOfEach = inParts.test(text) || (names.length === 0 && has('rate', 'each'));
  const [sum] = unit && isOfEach ? sumsIn(text) : [];
  if (sum) return { form: 'plan.monthly', marks: [...thing, { slot: 'each', said: text.slice(sum.from, sum.to) }] };
  const money = number > 1 && inParts.test(text) ? slots.with(marks).money() : undefined;
  if (!money?.rials) return;
  const rials = nearestSum(money, usualPlan) / number;
  const each = markOf('each', `${Math.round(rials / rialsInToman)} تومان`);
  return { form: 'plan.monthly', marks: [...thing, ...each] };
}

const inTheEnd = /^(?:the )?end$|^(?:آخر|نهایت|ال?نهاي)\p{L}*$/iu;

const against =
  /^(?:and |و ?)?(?:نسبت به|در مقایسه با|compared (?:to|with)|against|versus|vs\.?|مقارنة ب)\s*(.+?)(?:\s*چی)?[\s؟?]*$/iu;
const ofFlow = /^(?:(?:spent|earned)\.(?:sum|count|list)|thing\.last)$/;
/** After what came in: "هزینه‌ها چطور؟", "what is left in the end?", "was it less the year before?" */
function besideIncome(text: string, { has, names, roles, unit }: Said, told: readonly Told[], slots: Slots): Meaning {
  const [{ form, marks }, before] = told as [Told, Told?];
  const then = marks.filter(({ slot }) => slot === 'when' || slot === 'account');
  const isOfIncome = form.startsWith('earned.') || (form === 'spent.sum' && before?.form === 'earned.sum');
  if (isOfIncome && has('left') && !unit && names.every(({ said }) => inTheEnd.test(said) || speaksOfSpending(said)))
    return { form: 'saved.sum', marks: then };
  const words = tellingWords(text).filter((word) => speaksOfSpending(word) || !isOfQuestion(word));
  const isOnly = words.length > 0 && words.every(speaksOfSpending);
  if (form === 'earned.sum' && isOnly && roles.every((role) => /^(?:all|amount|paid)$/.test(role)))
    return { form: 'spent.sum', marks: then };
  // "نسبت به ماه قبل؟"
  const [, other = ''] = against.exec(text) ?? [];
  const held = form.replace(/last$/, 'dearer').replace(/(?:sum|count|list)$/, 'compare');
  if (ofFlow.test(form) && slots.isTime(other))
    return { form: held, marks: [...marks, { slot: 'when2', said: other }] };
  const isCompared = unit && then.length > 0 && names.length === 0 && has('before') && has('more', 'fewer');
  if (!isCompared || !ofTimes.test(form)) return;
  const flow = form.startsWith('earned') ? 'earned' : 'spent';
  return { form: `${flow}.compare`, marks: [...marks, { slot: 'when2', said: `${unit} قبلش` }] };
}

export const thatMuch =
  /(?<!\p{L})(?:(?:این|ان|همین|همون|اون)[ \u200c]?قد\p{L}*|(?:به )?اندازه[ \u200c]?ش|پولش (?:هست|دار\p{L}*)|that much|مصارياته?|ه?ال[قك]د|هذا المبلغ|هالمبلغ)(?!\p{L})/iu;
const able = /(?<!\p{L})(?:می\u200c?ش(?:ه|ود)|می\u200c?تو(?:ا)?ن\p{L}*|can|could|يمكن|[أبن]?قدر|ينفع)(?!\p{L})/iu;
const comesIn =
  /(?<!\p{L})(?:if|once|after|اگه|اگر|وقتی|و?[إا]ذا|و?لو|و?لما)(?!\p{L}).*(?<!\p{L})(?:بریز\p{L}*|واریز|بیاد|اومد|بره|comes?|goes|lands?|paid|puts?|[أاين]?دخل\p{L}*|[ين]?نزل\p{L}*|[ين]?وصل\p{L}*|[أن]?حط\p{L}*)(?!\p{L})/iu;
/** "Is there that much on the house card?", "which of them were not on my card?" */
function withAccount(text: string, { has, names, roles }: Said, [last]: readonly Told[], slots: Slots): Meaning {
  const { form, facts, isReckoned } = last!;
  const called = slots.accountIn(text);
  const [place, ...others] = [called ?? names.find(({ said }) => !namesNothing(said))?.said ?? []]
    .flat()
    .flatMap((said) => slots.named(said, 'account'));
  if (!place || others.length > 0) return;
  const account: Mark = { slot: 'account', said: place.name };
  const isOfLoan = facts.rows?.[0]?.kind === 'plan';
  const isOfDebt = isToPay.test(form) || isOfLoan;
  // "What is left on the house card after that?", "از پس‌انداز بدم چقدر می‌مونه؟"
  if (facts.rials && isOfDebt && has('left') && has('after', 'paid')) return { form: 'it.after', marks: [account] };
  // "Is that much on my card?", "can it be paid from there?", "would the savings do?", and then "and the cash?"
  const isCovered = (isOfDebt && has('paid') && able.test(text)) || (isOfLoan && covers.test(text));
  if (facts.rials && (thatMuch.test(text) || isCovered || (isReckoned && !roles[0])))
    return { form: 'it.enough', marks: [account] };
  // "If it comes into the house account, what is the balance?"
  if (facts.rials && /^(?:cheque|owed|earned)\./.test(form) && has('amount') && !has('when') && comesIn.test(text))
    return { form: 'it.into', marks: [account] };
}

const counted = /([\p{L}\p{N}]+)\s(?:تا\p{L}*|of (?:them|those|these)|منه\p{L}*)(?!\p{L})/iu;
/** "What would 2000 of those cost?", "۲۰۰ تا بخوام بخرم چقدر می‌شه؟", after the price of one */
function severalOf(text: string, { names, number = 0, unit }: Said, [last]: readonly Told[], slots: Slots): Meaning {
  const many = counted.exec(text)?.[1] ?? (number && sumsIn(text).length === 0 ? `${number}` : '');
  const isOther = names.some(({ said }) => isThing(said) || slots.named(said, 'asset').length > 0);
  if (many && !unit && last!.form === 'price.now' && !isOther && slots.with(markOf('count', many)).count())
    return { form: 'price.now', marks: replaced(last!.marks, markOf('count', many)) };
}

const buys =
  /(?<!\p{L})(?:(?:would|could|can|will|does) (?:that|it|this|i|we)\b.*\b(?:buy|get)|می\u200c?ش(?:ه|ود) خرید|می\u200c?خر\p{L}*|بخر\p{L}*|[يب]+جيب\p{L}*|[أنب]شتري)(?!\p{L})/iu;
/** "With 20 million, how many grams is that?", after a price; "how much gold would that buy?", after a sum */
function boughtFor(text: string, { has, names }: Said, told: readonly Told[], slots: Slots): Meaning {
  const isOfMoney = /^(?:balance|earned|saved|owed|plan\.afford)/.test(told[0]!.form) && told[0]!.facts.rials;
  const bought =
    isOfMoney && has('amount') && buys.test(text) ? names.map(({ said }) => said.replace(buys, '').trim()) : [];
  const asset = bought.find((said) => slots.named(said, 'asset').length > 0);
  if (asset) return { form: 'it.in', marks: [{ slot: 'what', said: asset }] };
  const row = /^(?:price|asset)\./.test(told[0]!.form) && has('amount') ? focusOf(told) : undefined;
  const said = row?.kind === 'asset' ? sumsIn(text).map(({ from, to }) => text.slice(from, to)) : [];
  return said.length === 1 && /\p{L}/u.test(said[0]!)
    ? { form: 'it.in', marks: [named(row!), { slot: 'amount', said: said[0]! }] }
    : undefined;
}

export const besideTold = (text: string, said: Said, told: readonly Told[], slots: Slots): Meaning =>
  withAccount(text, said, told, slots) ??
  severalOf(text, said, told, slots) ??
  boughtFor(text, said, told, slots) ??
  besideIncome(text, said, told, slots) ??
  rateIn(said, told, slots) ??
  inInstalments(text, said, told[0]!, slots);

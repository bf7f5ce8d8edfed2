// What the assistant proposes about plans: budgets, reminders, goals and the installments of loans.
import { dayNumber } from '#core/model/day-number.ts';
import { isOpenGoal } from '#core/model/goals/goal.ts';
import { isMoneyUnit } from '#core/model/goals/units.ts';
import { monthNumber, openDuesOf } from '#core/model/installments/due-months.ts';
import { isReceivable, isSettled, monthlyAmount, planRials } from '#core/model/installments/plan.ts';
import { formatJalaliDateLong, formatJalaliDateShort, toJalali } from '#core/model/jalali.ts';
import { readAmount, rialCurrencyId, tomanCurrencyId } from '#core/model/money.ts';
import { Aghsat } from '#core/model/records/aghsat.ts';
import { Hadaf } from '#core/model/records/hadaf.ts';
import { words } from '#core/model/words.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import type { Named, Piece } from '../household.ts';
import type { Question } from '../question.ts';
import { isAccount } from '../reading.ts';
import { type Answer, tool } from '../tool.ts';
import { mayAsk } from '../whether.ts';
import { isGivenName } from '../words/people.ts';
import { nameIn } from './deeds/called.ts';
import { capFor, proposeCap } from './deeds/caps.ts';
import { categoryFor, monthOf } from './filed-under.ts';
import { field, howMuch, momentOf, preparing, saidAmount, sure, usually, withNext } from './proposing.ts';
import { reminders } from './reminders.ts';
import { cameIn } from './which-way.ts';

/**
 * Turns what was said about budgets, goals and installments into drafts to be confirmed, or into a
 * question where something is lacking. Each handler first finds the record meant, then the amount,
 * then the day or account, and takes the words it has understood from the question on the way.
 * That makes the order matter: a number that is an ordinal or a count has to be settled before an
 * amount is read. Returning undefined means that the sentence gives no draft here. Sums are in
 * rials throughout.
 */
const days = { week: 7, month: 30 };
/** A week's budget is held by the month; as much as four weeks and some days cost, in full ten thousands of tomans. */
const monthly = (weekly: number) => Math.round((weekly * days.month) / days.week / 100_000) * 100_000;

/**
 * Words of a budget order that carry no meaning of their own for the draft. The budget handler
 * takes them when they are left among the unknown words.
 */
const upOrDown = new Set(['کم', 'یکم', 'بالا', 'بالاتر', 'پایین', 'پایینتر', 'کافیه', 'بسه', 'بعد', 'نکنم', 'دیگه']);

/**
 * The number is the sign of the change, and the first pattern that fits decides. The Persian
 * patterns refuse a sentence with به or تا right before a digit, since "to 500" names the new
 * total and not a difference. In "۵۰۰ به بودجه رستوران اضافه کن" a word follows به, so it still
 * counts as a change.
 */
const steps: readonly (readonly [RegExp, number])[] = [
  // "add 200 to the restaurant budget", "raise it by a million"
  [/^(?:please )?add\b|\b(?:raise|increase)\b.*\bby\b/iu, 1],
  [/^(?:please )?(?:take|subtract)\b|\b(?:lower|reduce|cut|decrease)\b.*\bby\b/iu, -1],
  [
    /^(?!.*(?:به|تا) [\d۰-۹]).*(?:(?:زیاد|اضافه|بیشتر)(?:شو?)? کن|(?:ببر|بیار|بکش) بالا(?:تر)?|بالا(?:تر)? ببر)(?:ید|ین)?[.!]?$/u,
    1,
  ],
  [
    /^(?!.*(?:به|تا) [\d۰-۹]).*(?:(?:کم|کمتر)(?:شو?)? کن|(?:ببر|بیار) پایین(?:تر)?|پایین(?:تر)? (?:بیار|ببر))(?:ید|ین)?[.!]?$/u,
    -1,
  ],
];

function forWhat(question: Question): Answer {
  const { t } = question.basis;
  question.takeAll();
  return {
    text: t(
      'برای چه دسته‌ای و چقدر در ماه؟ مثلاً «برای رستوران ۲ میلیون».',
      'For which category, and how much a month? Such as “2 million for restaurants”.',
      'لأي فئة وكم في الشهر؟ مثل «مليونان للمطاعم».',
    ),
    isAsking: true,
  };
}

/**
 * The first recognised piece wins; only a sentence without pieces has its name searched for across
 * all words.
 */
const thingIn = ({ reading }: Question): string =>
  reading.pieces[0]?.said ?? nameIn(reading, { from: 0, to: reading.words.length });

/** "بودجه‌ای برای آرایشگاه": what that is filed under. */
function filedFor(question: Question) {
  const name = thingIn(question);
  return question.basis.categories.get((name && categoryFor(question, 'hazine', name)) || '');
}

/** "سیگار ماهی پونصد" is no budget for all that a supermarket sells, where that has its own. */
function amongOthers(question: Question, category: Pick<Named, 'id' | 'name'>): Answer | undefined {
  const { basis } = question;
  const { t, money } = basis;
  // Only a budget held by this very category stops the draft. With none, or one kept under another
  // id, the handler goes on as usual.
  const held = capFor(basis, category);
  if (held?.id !== category.id) return;
  const [thing, sum] = [thingIn(question), money.ofRials(held.rials)];
  question.takeAll();
  return {
    text: t(
      `«${thing}» دسته‌ی جدا ندارد و در «${held.name}» حساب می‌شود که بودجه‌اش ${sum} است. اول برایش دسته بساز.`,
      `“${thing}” has no category of its own: it counts in “${held.name}”, whose budget is ${sum}. Make a category for it first.`,
      `«${thing}» ليس له فئة خاصة ويُحسب ضمن «${held.name}» وميزانيتها ${sum}. أنشئ له فئة أولًا.`,
    ),
    links: [{ title: t(...words.categories), route: '/app/categories' }],
    isAsking: true,
  };
}

function budget(question: Question): Answer | undefined {
  const { basis } = question;
  const { t } = basis;
  const named = question.named('category');
  const category = named ?? filedFor(question);
  // Pieces that were recognised but lead to no category end it without a draft; only a sentence
  // without any piece is asked what the budget is for.
  if (!category) return question.reading.pieces.length > 0 ? undefined : forWhat(question);
  const among = named ? undefined : amongOthers(question, category);
  if (among) return among;
  const told = saidAmount(question, usually([monthOf(basis, category.id)]));
  if (!told) return howMuch(question);
  // "بودجه رستوران رو ۵۰۰ زیاد کن"
  const step = steps.find(([order]) => order.test(question.reading.text))?.[1];
  // A change needs a budget to start from. No budget, or one of 0, leads to the question below,
  // because the told amount is a difference and must not be proposed as the whole.
  const held = step && capFor(basis, category)?.rials;
  if (step && !held) {
    question.takeAll();
    return {
      text: t(
        `برای «${category.name}» بودجه‌ای نداری. سقف ماهانه‌اش چقدر باشد؟`,
        `There is no budget for “${category.name}” yet. How much should it be a month?`,
        `لا ميزانية لـ«${category.name}» بعد. كم تكون شهريًا؟`,
      ),
      isAsking: true,
    };
  }
  // With 20,000,000 held, raising by 5,000,000 proposes 25,000,000 and lowering by it 15,000,000.
  // Without a step the told amount is itself the budget. A result of 0 or less gives no draft.
  const said = held ? held + step * told : told;
  if (said <= 0) return;
  // "یه کم ببر بالا، بکن ۴۵۰"
  for (const word of question.reading.unknown) if (upOrDown.has(word.word)) question.take(word);
  // "از این ماه", "برای بهمن"
  for (const time of question.reading.times)
    if ((time.period.ahead ?? time.period).kind === 'month') question.take(time);
  // The cap is stored by the month, so a weekly amount is converted, and the amount as said goes
  // along in weekly.
  const isWeekly = question.has('aWeek');
  return proposeCap(basis, question.reading, {
    ...{ category, rials: isWeekly ? monthly(said) : said, weekly: isWeekly ? said : undefined },
  });
}

/**
 * A goal that is no longer open is treated as if it did not exist, even when its id matches.
 */
const goalOf = ({ recordsOf }: Basis, id: string | undefined) =>
  recordsOf('hadaf', Hadaf).find((goal) => goal.id === id && isOpenGoal(goal));

/** "دو میلیون کنار گذاشتم" */
function whichGoal(question: Question): Answer | undefined {
  const { t, recordsOf } = question.basis;
  const goals = recordsOf('hadaf', Hadaf).filter((one) => isOpenGoal(one) && isMoneyUnit(one));
  // "پنج تومن تو پاکت گذاشتیم" was given away.
  if (goals.length === 0 || !putBy.test(question.reading.text)) return;
  // Taken only after the checks above, so a sentence that is not about saving leaves the question
  // as it was.
  question.takeAll();
  // The name is what stands between "for" and the first word of putting aside: "برای هدف کیش کنار
  // گذاشتم" gives "کیش". It is used only to say that no such goal exists.
  const said = question.reading.text.match(/(?:برای|واسه) (?:هدف )?(.+?) (?:کنار|جدا|گذاشت)/u)?.[1];
  const which = t('برای کدام هدف؟', 'For which goal?', 'لأي هدف؟');
  const prompt = said
    ? `${t(`هدفی به نام «${said}» نداری.`, `There is no goal “${said}”.`, `لا هدف باسم «${said}».`)} ${which}`
    : which;
  // Offers six goals at most, in the order of the records.
  const options = goals.slice(0, 6).map(({ id, onvan }) => ({ kind: 'goal' as const, id, label: onvan }));
  return { text: prompt, choose: { prompt, options } };
}

/**
 * Three ways to tell saving: a word such as "aside" or "goal", a verb of putting followed by "for"
 * or "on", or "for" with one to three words before such a verb. The verb alone is not enough, as
 * money is also put into envelopes.
 */
const putBy =
  /(?<!\p{L})(?:کنار|جدا|هدف|ذخیره|جمع|پس[\s\u200c]?انداز)|(?:گذاشت|ریخت|انداخت)\S*\s(?:برای|برا|واسه|رو|روی)\s|(?:برای|برا|واسه)\s\S+(?:\s\S+){0,2}\s(?:گذاشت|انداخت)|\b(?:saved?|put|set aside)\b/iu;

/**
 * Looks one and two words back, so that in "از حقوق نرگس" the name is still seen as a source
 * although "حقوق" stands between.
 */
const isFrom =
  ({ words }: Question['reading']) =>
  ({ from }: Piece) =>
    [1, 2].some((back) => words[from - back]?.word === 'از');

/** "از حقوق نرگس" */
function sourceIn({ reading }: Question): Named | undefined {
  // Accounts named outright win; those that a piece merely contains count only where it names
  // none.
  const accounts = reading.pieces.filter(isFrom(reading)).flatMap(({ named, parts }) => {
    const own = named.filter(({ kind }) => kind === 'account');
    return own.length > 0 ? own : parts.filter(({ kind }) => kind === 'account');
  });
  // With several candidates no source is chosen, and the contribution is drafted without an
  // account.
  return accounts.length === 1 ? accounts[0] : undefined;
}

function goal(question: Question): Answer | undefined {
  const { basis, args } = question;
  const { t, money } = basis;
  const said = question.reading.words;
  // "من و نرگس ۲ میلیون گذاشتیم" names no "سرویس طلای نرگس", and neither does "از حقوق نرگس".
  const isDoer = ({ from, to, named }: Piece) =>
    named.length === 0 &&
    to === from + 1 &&
    isGivenName(said[from]!.word) &&
    !/^(?:برای|برا|واسه|به|رو|روی|هدف|طلای|سرویس)$/.test(said[from - 1]?.word ?? '');
  // Pieces after "از" are set aside only when they led to one account. Otherwise they stay in the
  // search, since the goal itself may stand there, as in "از هدف کیش".
  const isSource = sourceIn(question) ? isFrom(question.reading) : () => false;
  const isOther = (piece: Piece) => isDoer(piece) || isSource(piece);
  const held = goalOf(basis, question.about(question.pieces.filter((piece) => !isOther(piece))).named('goal')?.id);
  // Without a goal only a deposit told with a word of saving leads to the choice of goals; a
  // change of target gets no draft.
  if (!held) return args.about === 'deposit' && question.has('saved') ? whichGoal(question) : undefined;
  // "۲ میلیون از هدف کیش برداشتم"
  if (args.about === 'deposit' && question.has('withdrawn')) {
    question.takeAll();
    return {
      text: t(
        `برای ثبت این، هدف «${held.onvan}» را باز کن و «برداشت از هدف» را بزن.`,
        `To record that, open the goal “${held.onvan}” and press “Withdraw from goal”.`,
        `لتسجيل ذلك افتح الهدف «${held.onvan}» واضغط «سحب من الهدف».`,
      ),
      links: [{ title: held.onvan, route: `/app/hadaf/${encodeURIComponent(held.id)}` }],
    };
  }
  // Has to come before the amount is worked out, because the target of such a goal is no sum of
  // money.
  if (!isMoneyUnit(held)) {
    question.takeAll();
    return {
      text: t(
        `«${held.onvan}» با پول شمرده نمی‌شود؛ آن را در صفحه‌ی خودش عوض کن.`,
        `“${held.onvan}” is not counted in money. Change it on its own page.`,
        `«${held.onvan}» لا يُحسب بالمال. غيّره في صفحته.`,
      ),
      links: [{ title: held.onvan, route: `/app/hadaf/${encodeURIComponent(held.id)}` }],
    };
  }
  // Nobody puts aside a thousandth of it, or many times as much.
  const whole = Number(held.meghdar) * (held.vahedType === 'toman' ? 10 : 1);
  // A target of 50,000,000 tomans is 500,000,000 rials, so the hints for reading the amount are
  // 5,000,000 and 500,000,000.
  const amount = saidAmount(question, usually([whole / 100, whole]));
  if (!amount) return howMuch(question);
  // "از حقوقم" tells where it was taken from.
  for (const piece of question.pieces.filter(isFrom(question.reading))) question.take(piece);
  const name = field(t('هدف', 'Goal', 'الهدف'), held.onvan);
  // A deposit adds a contribution with its day and source. Any other request falls through to the
  // end, where the same amount becomes the new target.
  if (args.about === 'deposit') {
    const at = momentOf(question);
    if (!at) return;
    const source = sourceIn(question);
    return sure(basis, {
      type: 'create_goal_contribution',
      summary: held.onvan,
      payload: { hadafId: held.id, amount, dateIso: at.toISOString(), ...(source && { accountId: source.id }) },
      fields: [...name, ...field(t('از', 'From', 'من'), source?.name)],
    });
  }
  // Shows the old target in the goal's own currency, so that it can be compared with the new one
  // before confirming.
  const before = field(
    t('قبلاً', 'Before', 'سابقًا'),
    money.own(held.meghdar, held.vahedType === 'toman' ? tomanCurrencyId : rialCurrencyId),
  );
  return sure(basis, {
    type: 'edit_savings_goal',
    summary: held.onvan,
    payload: { id: held.id, amount },
    fields: [...name, ...before],
  });
}

/** "قسطم رو کشید": the bank took it. */
const ownInstallment = /^(?:قسط|اقساط)(?:م|مو|مون|مونو)$/;

/**
 * What a payment draft needs besides its plan. The amount is in rials; where account is undefined,
 * the draft carries no account id.
 */
interface Paid {
  readonly amount: number;
  readonly at: Date;
  /** Where the money went or came from. */
  readonly account: Pick<Named, 'id' | 'name'> | undefined;
}

export function installmentDraft(basis: Basis, plan: Aghsat, { amount, at, account }: Paid): Answer {
  const { t, language } = basis;
  const answer = sure(basis, {
    type: 'create_installment_payment',
    summary: plan.title,
    payload: {
      ...{ aghsatId: plan.id, amount, dateIso: at.toISOString() },
      ...(account && { accountId: account.id }),
    },
    fields: [
      ...field(t('قسط', 'Installment', 'القسط'), plan.title),
      ...field(t('حساب', 'Account', 'الحساب'), account?.name),
      ...field(t('روز', 'Day', 'اليوم'), formatJalaliDateLong(at, language)),
    ],
  });
  // A payment already recorded this month does not block the draft, it only replaces the text with
  // a warning, since a second installment may really have been paid.
  return { ...answer, text: recordedOf(basis, plan) ?? answer.text };
}

/** That this month’s is there already; undefined where it is not. */
function recordedOf({ t, now, language }: Basis, { title, items }: Aghsat): string | undefined {
  const last = lastPaid(items);
  // Compares Jalali months, not a span of days: a payment on 31 Shahrivar does not count on 1
  // Mehr, though one on 1 Mehr still does on the 30th.
  if (!last || monthNumber(toJalali(last)) !== monthNumber(toJalali(now))) return;
  const day = formatJalaliDateShort(last, now, language);
  return t(
    `قسط این ماه «${title}» ثبت شده است، ${day}. اگر یکی دیگر هم پرداخت شده، این را تأیید کن.`,
    `This month’s installment of “${title}” is recorded, on ${day}. If another one was paid, confirm this.`,
    `قسط هذا الشهر من «${title}» مسجل، في ${day}. إن دُفع قسط آخر فأكّد هذا.`,
  );
}

/**
 * Takes the newest by payment date, whatever the order of the items. Items without such a date are
 * passed over, and a plan with none gives undefined.
 */
const lastPaid = (items: Aghsat['items']): string | undefined =>
  items.flatMap(({ tarikhPardakht }) => tarikhPardakht ?? []).toSorted((a, b) => Date.parse(b) - Date.parse(a))[0];

/** For who asks whether it was paid, and for who tells it. */
function standingOf(basis: Basis, plan: Aghsat): string {
  const { t, now, language } = basis;
  const { title, items } = plan;
  const last = lastPaid(items);
  const day = last ? formatJalaliDateShort(last, now, language) : '';
  // Stays empty when nothing was ever paid, so the clause vanishes from the sentence below.
  const before = day && t(`؛ آخرین پرداخت ${day} بود`, `; the last payment was on ${day}`, `؛ آخر دفعة كانت في ${day}`);
  return (
    recordedOf(basis, plan) ??
    t(
      `قسط این ماه «${title}» هنوز ثبت نشده${before}. اگر پرداخت شده، این را تأیید کن.`,
      `This month’s installment of “${title}” is not recorded yet${before}. If it was paid, confirm this.`,
      `قسط هذا الشهر من «${title}» لم يُسجَّل بعد${before}. إن دُفع فأكّد هذا.`,
    )
  );
}

/** "مینا قسطشو داده" may ask: then it is told what the books say. */
export const orAsked = ({ basis, reading }: Question, plan: Aghsat, answer: Answer): Answer =>
  mayAsk(reading) ? { ...answer, text: standingOf(basis, plan) } : answer;

/** @param payer who of the household paid it, where no account was named */
const twice = /(?<!\p{L})(?:رو|را|ش|شو) (?:دو ?تا|دوتا) (?:با هم )?(?:داد|پرداخت|زد)/u;

/**
 * Settles the plan first, by name, person, direction, amount or lateness, and asks when several
 * remain. Then it reads how many installments were paid, the amount, the day and the account, and
 * hands these to installmentDraft. A payer passed in marks the money as going out and stands in
 * for the account when none was mentioned.
 */
export function payInstallment(question: Question, payer?: Named): Answer | undefined {
  const { basis } = question;
  const { t, now, rates, recordsOf } = basis;
  // Two plans can be named in one sentence: the first is drafted now and the second follows. With
  // three or more nothing is drafted.
  const [named, also, ...others] =
    question.reading.pieces.length > 0 ? question.allNamed('plan') : [question.named('plan')];
  if (others.length > 0) return;
  const person = named ? undefined : question.named('person');
  // "مینا قسطشو داد" came in, "قسطمو دادم" went out.
  const isOwn = question.reading.words.some(({ word }) => ownInstallment.test(word));
  // Three states: true came in, false went out, undefined was not told. Undefined searches among
  // the plans to be paid, yet still allows a receivable plan that was named; a plain false refuses
  // that one.
  const isIn = isOwn || payer ? false : (cameIn(question) ?? (question.has('gave') ? false : undefined));
  const inRials = rates.inRials.bind(rates);
  // Between people there is no plan: the last payment was as much as one pays.
  const dueOf = (one: Aghsat) => {
    const paid = one.items.filter(({ status }) => status === 'paid').at(-1)?.mablagh;
    // The first open due counts most, then the plan's monthly amount, and only when that is 0 or
    // missing the last paid item.
    return openDuesOf(one, inRials, now)[0]?.rials ?? planRials(one, monthlyAmount(one) || readAmount(paid), inRials);
  };
  // A named plan is taken whatever its direction; otherwise the direction has to match. Settled
  // plans never qualify, and a person narrows the list to their own plans.
  const open = recordsOf('aghsat', Aghsat).filter(
    (plan) =>
      !isSettled(plan) &&
      (named ? plan.id === named.id : isReceivable(plan) === (isIn ?? false)) &&
      (!person || plan.contractId === person.id),
  );
  // "قسطم کشید، ۳ و ۹۰۰": only one of them is as much.
  const said = open.length > 1 ? question.reading.amounts[0]?.rials : undefined;
  // "اون قسط عقب افتاده رو دادم"
  const isLate = (one: Aghsat) => {
    // Only the first open due is looked at, and one that falls today is not late yet.
    const first = openDuesOf(one, inRials, now)[0]?.item.dueDate;
    return first !== undefined && dayNumber(first) < dayNumber(now);
  };
  // An amount goes before lateness. With dues of 39,000,000 and 12,000,000 rials, saying
  // 39,000,000 picks the first plan. If no plan or two plans match, nothing is picked and the
  // question below is asked.
  const exactly = said ? open.filter((one) => dueOf(one) === said) : question.has('late') ? open.filter(isLate) : [];
  const [plan] = exactly.length === 1 ? exactly : open;
  // What is given to who owes something is another loan.
  if (!plan || (isReceivable(plan) && isIn === false)) return;
  if (open.length > 1 && exactly.length !== 1) {
    return {
      text: t('کدام قسط را پرداختی؟', 'Which installment did you pay?', 'أي قسط دفعت؟'),
      choose: {
        prompt: t('کدام قسط را پرداختی؟', 'Which installment did you pay?', 'أي قسط دفعت؟'),
        options: open.slice(0, 6).map(({ id, title }) => ({ kind: 'plan', id, label: title })),
      },
    };
  }
  const due = dueOf(plan);
  // "قسط ۳۵ ماشین" is the 35th.
  const { words: all, counts } = question.reading;
  // A bare number after "قسط" or "شماره" is an ordinal only up to the number of items: 35 is one
  // in a plan of 36, but not in a plan of 12, where it may still be an amount.
  const ordinal = counts.find(
    ({ from, unit, value }) =>
      unit === '' && value < plan.items.length + 1 && /^قسط|^شماره/.test(all[from - 1]?.word ?? ''),
  );
  if (ordinal) question.take(ordinal);
  // "۲ قسط وام ماشین دادم": so many of them, and no two millions.
  const many = counts.find(
    ({ to, unit, value }) => value > 1 && value <= 12 && (unit === 'قسط' || /^قسط/.test(all[to]?.word ?? '')),
  );
  // A count multiplies the due only if no sum was told, because a told sum already covers all the
  // installments.
  const isCounted = many !== undefined && question.reading.amounts.length === 0;
  if (isCounted) question.take(many);
  // "قسط یخچال رو دوتا دادم"
  const couple = question.reading.amounts.length === 0 && twice.test(question.reading.text) ? 2 : 1;
  // Two installments of 12,000,000 make 24,000,000. A due that is unknown or 0 stays as it is, and
  // then only a told amount can give a draft.
  const own = due && due * (isCounted ? many.value : couple);
  // After an ordinal or a count no amount is read, so that 35 or 2 cannot turn into money; the
  // computed sum is used instead.
  const amount = (ordinal || isCounted ? undefined : saidAmount(question, usually([due]))) ?? own;
  const at = momentOf(question);
  if (!amount || !at) return;
  const places = question.reading.pieces.filter((piece) => isAccount(question.reading, piece));
  for (const place of places) question.take(place);
  // Once a place was mentioned the payer's account is no longer used, even if the place leads to
  // no account. The draft then goes without one.
  const account = places.length > 0 ? question.named('account') : payer;
  // "قسط ماشین و یخچال رو دادم": one after the other.
  const rest = also && t(`قسط ${also.name} رو دادم`, `I paid the installment of ${also.name}`, `دفعت قسط ${also.name}`);
  const answer = installmentDraft(basis, plan, { amount, at, account });
  // The second plan is passed on as a sentence in the user's language, to be dealt with after this
  // draft.
  if (rest) return withNext(basis, answer, rest);
  // Naming an account shows that the payment is being told. Without one the sentence may be a
  // question, and then the text says what is recorded.
  return account ? answer : orAsked(question, plan, answer);
}

const drafts = true;

/**
 * The handlers for budgets, goals and installments carry the drafts flag, and list_reminders does
 * not. One goal handler serves both deposits and new targets, told apart by args.about.
 */
export const planDrafts = {
  draft_budget: tool(preparing, ['list_budgets'], budget, { drafts }),
  list_reminders: tool(['یادآورها', 'reminders', 'التذكيرات'], ['list_upcoming_dues'], reminders),
  draft_goal: tool(preparing, ['draft_savings_goal'], goal, { drafts }),
  draft_installment_payment: tool(preparing, ['draft_installment_payment'], payInstallment, { drafts }),
};

// "می‌توانیم بخریم؟", "اگر اجاره ۲۰ تومن بشه؟": what would be left, with the same figures as home.

import { leftAtMonthEnd, leftOver, purseOf, spendingAnswer } from '#core/model/advice/may-spend.ts';
import { dayNumber, startOfDay } from '#core/model/day-number.ts';
import { formatJalaliMonthYear, yearMonthOf } from '#core/model/jalali.ts';
import { findType } from '#server/features/market/types.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import { entriesOf } from '../books/entries.ts';
import { kindsSaid } from '../books/held.ts';
import { leftAfterMonths, monthsUntil } from '../books/months.ts';
import { holdingsOf, homesOf, onAccounts, withCoins } from '../books/owned.ts';
import { accountsNamed, usualOf } from '../books/usual.ts';
import { type Answer, type Asked, formRows, type Mark, markOf, type SlotName, type Tell, unmarked } from '../form.ts';
import { focusOf } from '../just-told.ts';
import { linksTo } from '../pages.ts';
import { read } from '../referring-words.ts';
import { about, isAnswer, leaves, missing, nothing, unknown, yesOrNo } from '../say.ts';
import { nearestSum, sumFor, sumsIn } from '../slots/money.ts';
import type { NamedKind } from '../slots/names.ts';
import { isCash, namesNothing, saysOwnAccount } from '../slots/slots.ts';
import { asksAdvice, isAmong, isCalled, saysOwnWage, tellingWords } from '../telling.ts';
import { formsOf } from '../words/endings.ts';
import { isGivenName } from '../words/people.ts';
import { isIncome as isWage } from './dues.ts';
import { lengths } from './sums.ts';
import {
  allCalled,
  amountIn,
  becomes,
  leftAfter,
  leftOfLoan,
  leftThere,
  monthlySaid,
  monthsSaid,
  newLoan,
  owedTo,
  placeIn,
  saysBuy,
  saysMore,
  sells,
  usualPlan,
} from './supposed.ts';

/** "چهارتاییم" */
const ofPeople = /(?<=\p{L}{2})\s?(?:تایی?|نفری?)م?(?!\p{L})/gu;

/** What it would cost: as it was said, at today's price, or what such a thing usually costs here. */
function priceIn(asked: Asked): number | undefined {
  const { basis, slots } = asked;
  const { db, owner, now } = basis;
  // "A cheaper one then, 18m", after so much each
  const latest = slots.marks.findLast(({ slot }) => slot === 'amount' || slot === 'each');
  const [all, each] = [slots.money(), latest?.slot === 'each' ? slots.money('each') : undefined];
  if (all?.foreign) return asked.answerAs('price.now', slots.in('amount')).facts?.rials;
  const isOfOne = each !== undefined || read(asked.text).has('each', 'person');
  // "نفری دو و نیم، چهارتاییم"
  const people = isOfOne ? read(unmarked(asked.text, slots.marks).replace(ofPeople, ' ')).number : undefined;
  const count = slots.count() ?? people ?? 1;
  if (each?.rials) return nearestSum(each, usualPlan / (10 * count)) * count;
  if (people && all?.rials) return nearestSum(all, usualPlan / people) * people;
  // "۲۰۰ تومن" for a car are millions.
  const worth = all?.rials && !all.isScaled ? worthNow(asked) : undefined;
  if (all?.rials) return worth ? sumFor(all, worth) : nearestSum(all, usualPlan);
  for (const said of slots.all('what', 'what2')) {
    const [traded] = slots.named(said, 'asset');
    const price = traded && findType(db, owner, traded.id)?.pricing(now);
    if (price) return price * count;
  }
  // "Can I pay Haji back in full?"
  const [thing, ...others] = slots.has('what', 'what2') ? slots.all('what', 'what2') : slots.all('who');
  if (!thing) return;
  // "Both the Kish trip and the laptop"
  const open = [thing, ...others].map((said) => openIn(asked, said));
  if (open[0] && open.every((rials) => rials)) return open.reduce<number>((sum, rials) => sum + rials!, 0);
  // What else is filed beside it tells nothing of its price, nor does its repair.
  const { before, prices } = usualOf(asked, 'hazine', thing);
  const isIt = before.some(({ title }) => !isAmong(services, tellingWords(title)[0] ?? ''));
  return isIt ? prices[prices.length >> 1] : undefined;
}
/** What the household's own one is worth. */
function worthNow({ basis, slots }: Asked): number | undefined {
  const ids = slots.all('what').flatMap((said) => slots.named(said, 'belonging').map(({ id }) => id));
  return [...holdingsOf(basis), ...homesOf(basis)].find(({ id }) => ids.includes(id))?.rials;
}
const services = tellingWords('تعمیر سرویس قسط بیمه اجاره شارژ');

/** What is left of a loan, a cheque or a goal that bears the name: "ماشینو بفروشن وامش صاف میشه؟" */
function openIn({ basis, slots, text, answerAs }: Asked, said: string): number | undefined {
  const owed = slots.named(said, 'person').length > 0 ? owedTo({ basis, slots }, said) : 0;
  if (owed > 0) return owed;
  // Who buys tyres pays no cheque of that shop.
  const cheque = saysBuy(text) ? undefined : 'cheque.amount';
  const forms = { plan: 'loan.left', ...(cheque && { cheque }), goal: 'goal.left' };
  const kind = (Object.keys(forms) as (keyof typeof forms)[]).find((one) => slots.named(said, one).length === 1);
  // A sum that is said would be taken off the loan there.
  const [plan] = kind === 'plan' ? slots.named(said, kind) : [];
  if (plan) return leftOfLoan(basis, plan.id);
  return kind && answerAs(forms[kind]!, [{ slot: 'what', said }]).facts?.rials;
}

const howMuch = ({ t, money, advice }: Basis): Answer => {
  const room = Math.max(leftOver(purseOf(advice, true)), 0);
  return missing(
    t(
      `قیمتش چقدر است؟ تا آخر ماه برای ${money.ofRials(room)} جا هست.`,
      `What does it cost? There is room for ${money.ofRials(room)} until month end.`,
      `كم سعره؟ هناك مجال لـ${money.ofRials(room)} حتى نهاية الشهر.`,
    ),
    'amount',
  );
};

/** "Without touching the savings" */
const untouched =
  /(?<!\p{L})(?:without|not touch\p{L}*|بدون|بی\s?\u200c?(?:آن|این)(?:که)?|دست? (?:به|نزن\p{L}*)|(?:من )?(?:دون|غير)|بلا)(?!\p{L})/iu;

const isShort = /(?<!\p{L})(?:short|کم (?:نمی|می|ن|ب)?\u200c?[آایم]\p{L}+|[ين]نقص\p{L}*)(?!\p{L})/iu;

const afford: Tell = (asked) => {
  // Whatever it is and whoever gets it, its price decides.
  asked.slots.in('what', 'who');
  const { basis, slots } = asked;
  const { t, money, advice, language } = basis;
  const isUntouched = untouched.test(asked.text);
  // "واسه تولد امیر" is paid from any.
  const spoken = [placeIn(asked) ?? []].flat().find((said) => !slots.isMember(said));
  const isOwn = [{ said: asked.text }, ...slots.in('account')].some(({ said }) => saysOwnAccount(said));
  const place = isOwn ? t('من', 'me', 'أنا') : spoken;
  // "با دلارای سفر", "do we have enough dollars for a $700 hotel?"
  const { foreign } = slots.money() ?? {};
  const isSource = (said: string) =>
    /^(?:با|از|with|from)\s/u.test(said) || (foreign && slots.isCalled(foreign.called, said));
  const named = slots.has('account') ? slots.all('account') : slots.all('what').filter(isSource);
  const places = named.length === 0 && place ? [place] : named;
  const own = isUntouched ? undefined : places.flatMap((said) => accountsNamed(asked, said))[0];
  const stranger = own ? undefined : slots.all('account').find((said) => !isUntouched && !namesNothing(said));
  if (stranger) return unknown(basis, stranger);
  const rials = priceIn(asked);
  if (!rials) return howMuch(basis);
  // "Can we buy the piano yet?", for which is saved
  const isGoal =
    !slots.has('amount', 'each', 'what2') && slots.all('what').some((said) => slots.named(said, 'goal').length === 1);
  const goal = isGoal ? `${asked.answerAs('goal.left', slots.in('what')).text} ` : '';
  const { has } = read(asked.text);
  // "Are we short then?" is asked the other way round, and "how much is left?" for a sum.
  const verdictOf = (yes: boolean) =>
    has('left') && has('amount') ? '' : `${yesOrNo(basis, yes !== isShort.test(asked.text))}. `;
  const purse = purseOf(advice, true);
  const links = linksTo(basis, 'due');
  // Where nothing was ever recorded, nobody knows.
  if (!purse.hasHistory) return { text: spendingAnswer(purse, { language, amount: money.ofRials }).month.text, links };
  if (own) {
    const left = leftAfter(asked, own.name, rials);
    return { ...left, text: verdictOf(left.facts!.yes!) + left.text, links };
  }
  const when = slots.period('when', true) ?? slots.period('due');
  const months = when ? Math.max(monthsUntil(basis, startOfDay(when.day ?? when.from)), 0) : 0;
  const left = (leftAfterMonths(basis, months) ?? leftAtMonthEnd(purse)) - rials;
  // What is there now has to do until an income comes.
  const over = months === 0 ? leftOver(purse) - rials : left;
  const [needed, rest, lacking, coming] = [rials, Math.abs(left), -over, advice.comingThisMonth].map((sum) =>
    money.ofRials(sum),
  );
  const end = months === 0 ? t('آخر ماه', 'at month end', 'في نهاية الشهر') : t('آن موقع', 'by then', 'حينها');
  const { savings } = advice.atHand;
  const short = Math.max(-left, -over, 0);
  const saved = money.ofRials(savings);
  const text =
    short === 0
      ? verdictOf(true) +
        t(
          `بعد از ${needed} خرج، ${end} حدود ${rest} می‌ماند.`,
          `After spending ${needed}, about ${rest} is left ${end}.`,
          `بعد إنفاق ${needed}، يبقى نحو ${rest} ${end}.`,
        )
      : left >= 0
        ? t(
            `هنوز نه. بعد از سررسیدها و خرج معمول ${lacking} کم می‌آوری؛ با درآمدی که تا آخر ماه می‌رسد (${coming}) جور می‌شود.`,
            `Not yet. After dues and usual spending ${lacking} is missing; with the income that comes by month end (${coming}) it is enough.`,
            `ليس بعد. بعد الاستحقاقات والإنفاق المعتاد ينقصك ${lacking}؛ ومع الدخل الذي يصل حتى نهاية الشهر (${coming}) يكفي.`,
          )
        : verdictOf(false) +
          t(
            `با ${needed} خرج، ${end} حدود ${rest} کم می‌آوری.`,
            `After spending ${needed}, about ${rest} would be missing ${end}.`,
            `بعد إنفاق ${needed}، ينقصك نحو ${rest} ${end}.`,
          );
  // What is at hand leaves the savings out, and not all of the income is there yet.
  const withSavings =
    !isUntouched && short > 0 && savings >= short
      ? t(` با پس‌اندازت (${saved}) می‌شود.`, ` With your savings of ${saved} you can.`, ` ومع مدخراتك (${saved}) يمكنك.`)
      : '';
  return { text: goal + text + withSavings, facts: { yes: short === 0, rials: left }, links };
};

/** A new payment each month, against what a month leaves over. */
const monthly: Tell = (asked) => {
  asked.slots.in('what', 'who');
  const loan = newLoan(asked);
  if (loan) return loan;
  const { basis, slots } = asked;
  // "اگه اجاره بشه ۲۵ میلیون از پسش برمیایم؟" is no second rent.
  if (slots.all('what').some((said) => slots.named(said, 'rule').length === 1)) return asked.answerAs('plan.if');
  const { t, money, advice } = basis;
  const told = slots.money() ?? slots.money('each');
  const { capacity } = advice;
  // "اگه امیر یه ماه حقوق نگیره می‌تونیم قسطا رو بدیم؟"
  if (!told?.rials)
    return !slots.has('what') && slots.all('who').some((said) => slots.isMember(said)) ? change(asked) : howMuch(basis);
  // "یه موتور ۸۰ تومنی قسطی ۱۰ ماهه" is a tenth of it each month.
  const isWhole = slots.has('amount') && !slots.has('per', 'each');
  const parts = isWhole ? Math.max(slots.count() ?? monthsSaid(asked.text) ?? 1, 1) : 1;
  const said = { rials: nearestSum(told, usualPlan * parts) / parts };
  if (capacity === null)
    return { text: t('بعد از یک ماه کامل می‌گویم.', 'After a whole month I can tell.', 'سأخبرك بعد شهر كامل.') };
  const [needed, left] = [said.rials, Math.max(capacity, 0)].map((sum) => money.ofRials(sum));
  const yes = capacity >= said.rials;
  return {
    text: `${yesOrNo(basis, yes)}. ${t(
      `هر ماه به‌طور میانگین ${left} از درآمدت می‌ماند و ${needed} لازم است.`,
      `On average ${left} of your income is left each month, and ${needed} is needed.`,
      `يبقى من دخلك شهريًا ${left} في المتوسط، والمطلوب ${needed}.`,
    )}`,
    facts: { yes, rials: capacity - said.rials },
    links: linksTo(basis, 'due'),
  };
};

const aheadIn = ({ basis, slots }: Pick<Asked, 'basis' | 'slots'>, text: string) =>
  slots
    .timesIn(text)
    .map(({ period }) => period.ahead ?? period)
    .find(({ isRest, day, from }) => isRest || +(day ?? from) > basis.now);

/** "ماهی دو میلیون تا عید": what that comes to. */
function savedUntil({ basis, slots, text }: Asked, each: number): Answer {
  const { t, money, now } = basis;
  const per = slots.per() ?? 'month';
  const unsaid = unmarked(text, slots.marks).replace(monthlySaid, ' , ');
  const ahead = [unsaid, `تا ${monthsSaid(unsaid)} ماه دیگر`].map((said) => aheadIn({ basis, slots }, said));
  const until = slots.period('due') ?? slots.period('when', true) ?? ahead.find(Boolean);
  if (!until) return missing(t('تا کی؟', 'Until when?', 'حتى متى؟'), 'due');
  const { days, name } = lengths[per];
  // "In six months" begins now, and "until Eid" ends with its first day.
  const isWhole = until.isRest || dayNumber(until.from) <= dayNumber(now) + 1;
  const length = dayNumber(isWhole ? until.to : (until.day ?? until.from)) - dayNumber(now);
  const times = Math.round(length / days);
  const [sum, part, unit] = [money.ofRials(times * each), money.ofRials(each), t(...name)];
  return {
    text: t(
      `${sum} جمع می‌شود: ${unit} ${part}، ${until.name}.`,
      `${until.name}: ${sum}, at ${part} ${unit}.`,
      `${until.name}: ${sum}، بمعدل ${part} ${unit}.`,
    ),
    facts: { rials: times * each, count: times },
  };
}

/** "ماهی چقد بذارم کنار تا خرداد پنجاه میلیون جمع شه": the sum is the whole. */
const asksForPart =
  /(?:ماهی|ماهانه|هر ماه|كل شهر|بالشهر)\s+(?:چقد|چند|كم|شكد)|(?:how much|كم|شكد|چقدر?)\s(?:\S+\s){0,4}(?:(?:a|per|each|every) month|هر ماه|بالشهر|كل شهر)/iu;

/** When a sum would be saved up, or what comes together until a day. */
const whenSaved: Tell = (asked) => {
  const { basis, slots } = asked;
  const { t, money, advice, now } = basis;
  const isOf = (one: string, kind: NamedKind) => slots.named(one, kind).length > 0;
  // "کی می‌تونم نقدش کنم؟"
  if (tellingWords(asked.text).some(isCash) && asked.last?.form.startsWith('cheque'))
    return asked.answerAs('cheque.when', asked.last.marks);
  const marked = slots.marks.filter(({ slot }) => slot === 'amount' || slot === 'each').map((mark) => mark.said);
  // "If we save 20 million a month when do we have a billion": both.
  const inText = sumsIn(asked.text).map(({ from, to }) => asked.text.slice(from, to));
  // "When will it be 400?", of the account just told, while "ماهی ۵ تومن پس‌انداز کنم" and "با حقوقم" speak of none
  const account = /انداز\s(?:ب|می\u200c?)?کن|(?:با|از) حقوق/u.test(asked.text) ? undefined : placeIn(asked);
  const place = account ? asked.answerAs('balance.one', markOf('account', account)) : undefined;
  const { rials: held = 0 } = place?.facts ?? {};
  const sums = inText.length > marked.length ? inText : marked;
  const bare = held && sums.length === 1 && !slots.has('due') ? read(unmarked(asked.text, slots.marks)).number : 0;
  const said = [...sums, ...(bare ? [`${bare}`] : [])]
    .flatMap((one) => {
      const sum = slots.with([{ slot: 'amount', said: one }]).money();
      // "ماهی ۵ تومن" and "5 million a month" are the part, whatever the other may be.
      const [before = '', behind = ''] = asked.text.split(one);
      const isEach = monthlySaid.test(`${before.slice(-8)},${behind.slice(0, 12)}`);
      return sum ? { ...sum, size: isEach ? 0 : nearestSum(sum, usualPlan) } : [];
    })
    .toSorted((a, b) => b.size - a.size);
  const isPart =
    (slots.has('per') || monthlySaid.test(asked.text)) && said.length === 1 && !asksForPart.test(asked.text);
  const goal = [...slots.all('what'), ...tellingWords(asked.text)].find((one) => slots.named(one, 'goal').length === 1);
  if (isPart && goal)
    return asked.answerAs('goal.when', [{ slot: 'what', said: goal }, ...slots.in('due'), ...amountIn(asked.text)]);
  const [whole, small] = isPart ? [undefined, said[0]] : said;
  const { days } = lengths[slots.per() ?? 'month'];
  const ofMonth = lengths.month.days / days;
  // Nobody puts millions aside a day.
  const part = small && nearestSum(small, usualPlan / ofMonth);
  // "A million less on restaurants each month": that is saved on, and not for.
  const isForThat = slots.all('what').some((one) => !isOf(one, 'category') || isOf(one, 'goal'));
  // "به فتحی ماهی یک تومن بدم", and "if I pay 5 a month?" of the debt just told
  const people = tellingWords(asked.text).filter((word) => isOf(word, 'person'));
  const marks = slots.has('what', 'who') || people.length > 0 ? slots.marks : (asked.last?.marks ?? []);
  const openWith = (one: string) =>
    openIn(asked, one) ??
    (isOf(one, 'person') ? Math.abs(asked.answerAs('person.account', markOf('who', one)).facts?.rials ?? 0) : 0);
  const owed = whole ? undefined : [...slots.with(marks).all('what', 'who'), ...people].map(openWith).find(Boolean);
  if (part && !whole && !isForThat && !owed) return savedUntil(asked, part);
  // What a month leaves over nobody has to save up.
  const isShort = whole && !whole.isScaled && !small && !slots.has('per');
  const usual = Math.max(usualPlan, held, 20 * (part ?? 0));
  const told = whole && (isShort ? sumFor(whole, 10 * (advice.capacity || usualPlan)) : nearestSum(whole, usual));
  const isMore = held > 0 && (told ?? 0) > held;
  const rials =
    (isMore ? told! - held : (told ?? owed)) ||
    priceIn({ ...asked, slots: slots.with(slots.marks.filter(({ slot }) => slot === 'what')) });
  // "تا عید چقدر جمع میشه؟"
  if (!rials && !slots.has('what') && slots.has('when', 'due')) return asked.answerAs('plan.save');
  if (!rials) return missing(t('چقدر می‌خواهی جمع کنی؟', 'How much do you want to save?', 'كم تريد أن تدخر؟'), 'amount');
  const each = part ? part * ofMonth : advice.capacity;
  const links = linksTo(basis, 'goal');
  if (!each || each <= 0)
    return nothing(t('از درآمدت چیزی نمی‌ماند.', 'Nothing of your income is left.', 'لا يبقى من دخلك شيء.'), links);
  const months = Math.ceil(rials / each);
  const end = formatJalaliMonthYear(yearMonthOf(startOfDay(now, months * lengths.month.days)), basis.language);
  const [lacking, monthly] = [money.ofRials(rials), about(basis, each)];
  const sum = isMore ? t(`${lacking} باقی‌مانده`, `the missing ${lacking}`, `الباقي (${lacking})`) : lacking;
  // "تا بهار می‌تونم ۲۰۰ تومن جمع کنم؟"
  const by = slots.day('due') ?? slots.day('when');
  const time = by && Math.max((dayNumber(by) - dayNumber(now)) / lengths.month.days, 1);
  const needed = time && months > time ? about(basis, rials / time) : '';
  const yes = time ? `${yesOrNo(basis, !needed)}${t('، ', ', ', '، ')}` : '';
  const more = needed && t(` ماهی ${needed} لازم است.`, ` It takes ${needed} a month.`, ` يلزم ${needed} شهريًا.`);
  return {
    text:
      (isMore ? `${place!.text} ` : '') +
      yes +
      t(
        `با ماهی ${monthly}، ${sum} در ${months} ماه کامل می‌شود، در ${end}.`,
        `At ${monthly} a month, ${sum} takes ${months} months, until ${end}.`,
        `بمعدل ${monthly} شهريًا يكتمل ${sum} في ${months} أشهر، في ${end}.`,
      ) +
      more,
    facts: { count: months, rials: each, ...(time && { yes: !needed }) },
    links,
  };
};

/** "If we pay 10 million extra", "if we paid it off early" */
const sooner =
  /(?<!\p{L})(?:extra|more|early|earlier|off|بیشتر|اضافه|زودتر|یک\s?\u200c?جا|تسویه|أكثر|زيادة|أبكر|بدري)(?!\p{L})/iu;

const hadBought = /خریده (?:بود|بودم|بودیم)|گرفته بود(?:م|یم)|(?:had|have) bought|كن(?:ت|ا) [أا]?شتر/iu;

/** What is said now, else what it was to cost before: of two pairs each. */
function boughtAs({ last, slots, text }: Asked, amount?: Mark): readonly Mark[] {
  if (amount) return [...slots.marks.filter(({ slot }) => slot !== 'amount'), amount];
  const { number } = read(text);
  const before = (last?.marks ?? []).filter(({ slot }) => /^(?:what|amount|each)$/.test(slot));
  if (!number) return before;
  return [
    ...before.map((mark): Mark => (mark.slot === 'amount' ? { ...mark, slot: 'each' } : mark)),
    { slot: 'count', said: `${number}` },
  ];
}

/** Something is dropped, sold, or costs so much: what a month leaves over then. */
const change: Tell = (asked) => {
  const { basis, slots } = asked;
  const loan = newLoan(asked);
  if (loan) return loan;
  const { t, money, advice } = basis;
  const { capacity } = advice;
  // "Without Narges's wage" says what is gone.
  const [thing] = [...slots.all('what', 'who'), ...slots.all('without')];
  const there = leftThere(asked);
  if (there) return there;
  // "If I had bought gold with it": that is told by its price since.
  if (hadBought.test(asked.text) && slots.in('account')) {
    const since = asked.answerAs('price.then', [
      ...slots.in('what'),
      { slot: 'when', said: t('پارسال', 'last year', 'العام الماضي') },
    ]);
    if (since.facts?.yes !== undefined) return { ...since, text: `${yesOrNo(basis, since.facts.yes)}. ${since.text}` };
  }
  // "اگه نقد بخریم؟", "if we got two of them?": what is bought costs its price, also that just told.
  const [amount] = amountIn(asked.text);
  const told = slots.money() ?? (amount && slots.with([amount]).money());
  const isPlanned = /^plan\.(?:afford|monthly)$/.test(asked.last?.form ?? '');
  if (saysBuy(asked.text) && (amount || isPlanned)) return asked.answerAs('plan.afford', boughtAs(asked, amount));
  const paid = thing && slots.named(thing, 'plan').length > 0 ? undefined : paidAs(asked);
  if (paid && !slots.all('what').includes(paid))
    return asked.answerAs('plan.if', [...slots.in('per', 'amount'), ...markOf('what', paid)]);
  // A cheque is paid once, and counted until then.
  if (thing && slots.named(thing, 'cheque').length > 0) return asked.answerAs('plan.month_end', []);
  // "اگه حقوقم ۲۰ درصد بره بالا چی"
  if (!slots.has('who') && saysOwnWage(asked.text))
    return asked.answerAs('plan.if', [...slots.marks, { slot: 'who', said: t('من', 'me', 'أنا') }]);
  // "If we spend 5 million less a month, how much is that by the end of the year?"
  if (!thing && told?.rials && slots.has('per') && aheadIn(asked, asked.text)) return asked.answerAs('plan.when_sum');
  // "اگه ۲۰ میلیون خرج کنیم کم میاریم؟" is spent once.
  const isOnce = amount && !slots.has('per') && !monthlySaid.test(asked.text) && !read(asked.text).has('more', 'fewer');
  if (!thing && isOnce) return afford(asked);
  if (capacity === null || (!thing && !told?.rials)) return howMuch(basis);
  // "اگه دلار بشه ۱۶۰"
  const price = told || slots.has('count') || sells.test(asked.text) ? undefined : read(asked.text).number;
  const marks: readonly Mark[] = price ? [...slots.marks, { slot: 'amount', said: `${price}` }] : slots.marks;
  const isOf = (...kinds: readonly NamedKind[]) => thing !== undefined && slots.named(thing, ...kinds).length > 0;
  if ((told || price) && isOf('asset')) return asked.answerAs('asset.worth', marks);
  // "دلارا رو بفروشیم قسط یخچال رو بدیم؟"
  const isLoan = kindsSaid(thing ?? '').includes('plan');
  const isMonthly = slots.has('per') || monthlySaid.test(asked.text);
  if (isLoan && !isMonthly && sooner.test(asked.text)) return asked.answerAs('loan.left');
  if (!told && !isLoan && isOf('asset', 'belonging'))
    // "If we sold the car, would we pay off all loans?"
    return slots.all('what', 'what2').length > 1 || kindsSaid(unmarked(asked.text, slots.marks)).length > 0
      ? enough(asked)
      : asked.answerAs('asset.worth');
  const now = thing ? ofMonth(asked, thing) : { rials: 0, isIncome: false };
  if (isAnswer(now)) return now;
  const { rials: present, isIncome } = now;
  // What costs nothing each month is bought.
  if (told && thing && present === 0 && !isMonthly) return afford(asked);
  // "اگه ماهی ۵ تومن کمتر خرج کنیم"
  const gone = isOf('plan') ? 0 : undefined;
  const said = thing ? (becomes(asked.text, present, told) ?? gone) : nearestSum(told!, usualPlan);
  if (thing && !said && present === 0) return unknown(basis, thing);
  if (said === undefined)
    return missing(t('در ماه چقدر می‌شود؟', 'How much would that be a month?', 'كم يصير في الشهر؟'), 'amount');
  const change = isIncome || (!thing && !saysMore(asked.text)) ? said - present : present - said;
  const then = capacity + change;
  const [is, more] = [then, change].map((rials) => about(basis, Math.abs(rials)));
  // "How much would the rent be?"
  const monthly = thing && said > 0 ? money.ofRials(said) : '';
  const becomesIt =
    monthly &&
    t(`«${thing}» ماهی ${monthly} می‌شود. `, `“${thing}”: ${monthly} a month. `, `«${thing}»: ${monthly} شهريًا. `);
  const rest = t(
    `آن‌وقت هر ماه حدود ${is} ${leaves(basis, then)}، یعنی ${more} ${change > 0 ? 'بیشتر' : 'کمتر'} از الان.`,
    `Then about ${is} of your income ${leaves(basis, then)} each month, ${more} ${change > 0 ? 'more' : 'less'} than now.`,
    `حينها ${leaves(basis, then)} شهريًا نحو ${is}، أي ${change > 0 ? 'أكثر' : 'أقل'} بـ${more} من الآن.`,
  );
  const yearly = money.ofRials(Math.abs(change) * 12);
  const ofYear = slots.per() === 'year' ? t(`سالی ${yearly}. `, `${yearly} a year. `, `${yearly} سنويًا. `) : '';
  return { text: ofYear + becomesIt + rest, facts: { rials: then, yes: then >= 0 }, links: linksTo(basis, 'month') };
};

/** "If we skip Sara's yoga", "Mrs Azizi wants 20% more": what is paid again and again to whom the sentence names. */
function paidAs(asked: Asked): string | undefined {
  const { slots, text } = asked;
  const words = tellingWords(text);
  const isPaid = (title: string) => usualOf(asked, 'hazine', title).before.length > 1;
  const isSaid = (title: string) => tellingWords(title).length > 1 && isCalled(text, title);
  const whole = words.flatMap(slots.titles).filter(isSaid);
  // "Zohreh's pay"
  const names = words.flatMap((word) => formsOf(word).find(isGivenName) ?? []).filter((name) => !slots.isMember(name));
  const theirs = new Set(names.flatMap(slots.titles));
  return [...whole.toSorted((a, b) => b.length - a.length), ...(theirs.size === 1 ? theirs : [])].find(isPaid);
}

const alone = /(?<!\p{L})(?:alone|only|just|تنها\p{L}*|خالی|فقط|وحده?|لحال\p{L}+)(?!\p{L})/iu;

/** What something costs a month now, or brings. */
function ofMonth(asked: Asked, thing: string): { readonly rials: number; readonly isIncome: boolean } | Answer {
  const { basis, slots, answerAs } = asked;
  // An installment is that of each month, whatever was paid before.
  const ids = new Set([thing, ...slots.all('what2')].flatMap((said) => slots.named(said, 'plan').map(({ id }) => id)));
  const installments = basis.advice.regularDues.parts.filter(({ id }) => ids.has(id));
  if (installments.length > 0)
    return { rials: installments.reduce((sum, { rials }) => sum + rials, 0), isIncome: false };
  const marks = slots.marks.filter(({ slot }) => slot !== 'per' && slot !== 'when');
  const wage = answerAs('earned.wage', marks);
  // What Reza owes is no wage.
  const brings = wage.isUnfounded ? 0 : (wage.facts?.rials ?? 0);
  // Whose wages nobody wrote down, of them no spending tells.
  if (brings === 0 && slots.isMember(thing) && read(asked.text).has('wages')) return wage;
  // "اگه نرگس سر کار نره", "without her wage", but not "without the cigarettes"
  const isOfWage = slots.all('who').includes(thing) || tellingWords(thing).some((word) => isWage(slots, word));
  const paid = marks.map((mark): Mark => (mark.slot === 'without' ? { ...mark, slot: 'what' } : mark));
  const found = entriesOf({ ...asked, form: 'spent.rate', slots: slots.with(paid) });
  // "If the tenant pays 10 percent more rent"
  const isEarned = !isAnswer(found) && found.flow === 'daramad';
  const isIncome =
    (((!slots.has('what') && isOfWage) || isEarned) && brings > 0) ||
    slots.named(thing, 'category').some(({ id }) => basis.categories.get(id)?.type === 'daramad');
  // "Would Amir's wage alone do?": then that of the others is gone.
  const all = alone.test(asked.text) && slots.has('who') ? (answerAs('earned.wage', []).facts?.rials ?? 0) : 0;
  if (isIncome) return { rials: all > brings ? all - brings : brings, isIncome };
  const costs = answerAs('spent.rate', [...paid, { slot: 'per', said: 'ماهی' }]);
  // All of the supermarket is no cigarettes.
  return !isAnswer(found) && found.note
    ? costs
    : { rials: costs.isUnfounded ? 0 : (costs.facts?.rials ?? 0), isIncome };
}

/** Whether what is owned, sold today, would do for something. */
const howMany = /(?<!\p{L})(?:چند\s?(?:تا|گرم|سکه|دلار|یورو)|how many|كم)(?!\p{L})/iu;
const enough: Tell = (asked) => {
  const { basis, slots } = asked;
  const { t, money } = basis;
  // "با پس‌انداز میشه یخچال رو تسویه کرد؟" sells nothing.
  // "با پول صندوق میشه صافش کرد؟", of the loan just told: the fund is no second thing to pay.
  const things = slots.in('what', 'what2').filter(({ said }) => slots.named(said, 'account').length === 0);
  // "How many grams of gold would my savings buy?"
  const isCounted = howMany.test(asked.text) && things.some(({ said }) => slots.named(said, 'asset').length > 0);
  if (isCounted && placeIn(asked)) return asked.answerAs('asset.count');
  const spokenOf = things.length > 0 ? undefined : focusOf(asked.told);
  const others = slots.marks.filter(({ slot }) => !slot.startsWith('what'));
  const paid = slots.with([...others, ...things, ...markOf('what', spokenOf?.kind === 'plan' ? spokenOf.name : '')]);
  if (slots.naming('account').length > 0) return afford({ ...asked, slots: paid });
  const all = [...holdingsOf(basis), ...onAccounts(basis), ...homesOf(basis)];
  // "Do we have enough gold to pay off the car loan?", where only the loan was heard
  const gold = slots.has('what')
    ? []
    : tellingWords(asked.text).filter((word) => slots.named(word, 'asset').length > 0);
  const [first = '', second] = slots.has('what') ? slots.all('what') : [...gold, ...slots.all('what2')];
  const ids = withCoins(first, slots.named(first, 'asset', 'belonging'));
  // Not all dollars are «دلارهای سفر».
  const exact = all.filter(({ name }) => name === first);
  const named = exact.length > 0 ? exact : all.filter(({ id }) => ids.includes(id));
  // "Would that pay off the fridge?", of the coins just told
  const told = asked.told[0]?.facts.rows ?? [];
  const isOwing = named.length === 0 || kindsSaid(first).length > 0;
  const isTold = (one: { readonly id: string; readonly name: string }) =>
    told.some(({ id, name }) => id === one.id && name === one.name);
  const spoken = isOwing && openIn(asked, first) ? all.filter(isTold) : [];
  const { rials: ofTold = 0 } = asked.told[0]?.facts ?? {};
  const own = spoken.length === 0 ? named : spoken.length > 1 ? spoken : [{ ...spoken[0]!, rials: ofTold }];
  if (!own[0])
    return saysBuy(asked.text) || placeIn(asked) ? afford({ ...asked, slots: paid }) : asked.answerAs('asset.worth');
  // "ربع سکه‌ها، دوتاشو بفروشم"
  const { number = 0 } = slots.has('amount') ? {} : read(asked.text);
  const isSome = own.length === 1 && own[0].kind === 'asset' && number > 0 && number <= own[0].count;
  const count = slots.count() ?? (isSome ? number : undefined);
  // "The coins" are all of them.
  const one = count
    ? own[0]
    : {
        ...own[0],
        rials: own.reduce((sum, { rials }) => sum + rials, 0),
        name: own.map(({ name }) => name).join(t('، ', ', ', '، ')),
      };
  // Half of the dollars is no half dollar.
  const share = count && count >= 1 ? Math.min(count / one.count, 1) : (count ?? 1);
  const worth = one.rials * share;
  const beside = tellingWords(unmarked(asked.text, slots.marks)).find((word) => kindsSaid(word).includes('plan'));
  const open = slots.in('what2').find(({ said }) => said !== first)?.said ?? beside;
  // "ماشینو بفروشیم وامش صاف میشه؟"
  const goal = open && namesNothing(open) ? `${open} ${first}` : (open ?? (spoken.length > 0 ? first : second));
  const cost =
    slots.money()?.rials ??
    (!open || namesNothing(open) || slots.named(open, 'person').length > 0 ? allCalled(asked)?.rials : undefined) ??
    (goal ? priceIn({ ...asked, slots: slots.with([{ slot: 'what', said: goal }]) }) : undefined);
  if (!cost) return howMuch(basis);
  // Nobody has priced the garden.
  if (worth === 0) return asked.answerAs('asset.worth', [{ slot: 'what', said: first }]);
  const left = worth - cost;
  const [sum, rest, needed] = [worth, Math.abs(left), cost].map((rials) => money.ofRials(rials));
  const verdict = asksAdvice(asked.text)
    ? t('نمی‌گویم بفروشی یا نه', 'I don’t say whether to sell', 'لا أقول لك أن تبيع أو لا')
    : yesOrNo(basis, left >= 0);
  return {
    text: `${verdict}${t(
      `؛ «${one.name}» ${sum} می‌ارزد، ${needed} لازم است و ${rest} ${leaves(basis, left)}.`,
      `: “${one.name}” is worth ${sum}. It takes ${needed}, and ${rest} ${leaves(basis, left)}.`,
      `؛ «${one.name}» بقيمة ${sum}، والمطلوب ${needed} و${leaves(basis, left)} ${rest}.`,
    )}`,
    facts: { yes: left >= 0, rials: left, rows: [{ kind: one.kind, id: one.id, name: one.name, rials: worth }] },
    links: [{ title: one.name, route: one.route }],
  };
};

const uses: readonly SlotName[] = ['what', 'amount', 'each', 'count', 'account'];
const source = 'analyze_cashflow_forecast';

export const supposeForms = {
  ...formRows('plan.afford', {
    ...{ tell: afford, key: 'afford', uses, source },
    label: ['آیا می‌شود خرید', 'Whether it can be afforded', 'هل يمكن شراؤه'],
  }),
  ...formRows('plan.monthly', {
    ...{ tell: monthly, key: 'afford', uses, source },
    label: ['یک پرداخت ماهانه‌ی تازه', 'A new monthly payment', 'دفعة شهرية جديدة'],
  }),
  ...formRows('plan.when_sum', {
    ...{ tell: whenSaved, key: 'capacity', uses, source: 'analyze_savings_capacity' },
    label: ['کی جمع می‌شود', 'When it would be saved up', 'متى يُجمع المبلغ'],
  }),
  ...formRows('plan.if', {
    ...{ tell: change, key: 'afford', uses: ['what', 'who'], source },
    label: ['اگر چیزی عوض شود', 'If something changed', 'لو تغير شيء'],
  }),
  ...formRows('asset.enough', {
    ...{ tell: enough, key: 'holding', uses: ['what'], source: 'list_assets' },
    label: ['آیا فروشش کافی است', 'Whether selling it would do', 'هل يكفي بيعه'],
  }),
};

// Who owes whom: how much, what for, until when, and what was paid back.
import { wealthOf } from '#core/model/advice/figures.ts';
import { dayNumber } from '#core/model/day-number.ts';
import { isReceivable, isSettled, planRemaining } from '#core/model/installments/plan.ts';
import type { When } from '#core/model/jalali.ts';
import { Aghsat } from '#core/model/records/aghsat.ts';
import { booksFor } from '#server/features/advice/advice.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import { dayOfDue } from '../books/dues.ts';
import { type Open, openWith, openWithPeople } from '../books/people.ts';
import { type Answer, type Asked, formRows, type Mark, type Row, type SlotName, type Tell } from '../form.ts';
import { read } from '../referring-words.ts';
import { dayOf, joined, listed, missing, unknown } from '../say.ts';
import { isBank } from '../slots/slots.ts';
import { chequesBeside } from './cheques.ts';
import { ofWhom } from './which.ts';

const sumOf = (all: readonly Open[]): number => all.reduce((sum, { rials }) => sum + rials, 0);

function lineOf(basis: Basis, { name, rials, why, due, part, payments }: Open): string {
  const { t, money, now } = basis;
  const left = money.ofRials(Math.abs(rials));
  const whole = money.ofRials(payments.reduce((all, one) => all + one.rials, Math.abs(rials)));
  const sum = payments.length > 0 ? t(`${left} از ${whole}`, `${left} of ${whole}`, `${left} من ${whole}`) : left;
  const day = due && dayOfDue(basis, due);
  const next = part && money.ofRials(part);
  const until =
    !due || !day
      ? ''
      : next
        ? t(`، قسط بعدی ${next}، ${day}`, `, the next ${next} on ${day}`, `، القسط القادم ${next} في ${day}`)
        : dayNumber(due) < dayNumber(now)
          ? t(`، موعد ${day}`, `, due ${day}`, `، موعده ${day}`)
          : t(`، تا ${day}`, `, until ${day}`, `، حتى ${day}`);
  const rest = `${why && ` (${why})`}${until}`;
  return rials > 0
    ? t(`${name} ${sum} به تو بدهکار است${rest}`, `${name} owes you ${sum}${rest}`, `لك على ${name} ${sum}${rest}`)
    : t(`به ${name} ${sum} بدهکاری${rest}`, `You owe ${name} ${sum}${rest}`, `عليك لـ${name} ${sum}${rest}`);
}

const rowOf = ({ id, name, rials, due }: Open): Row => ({
  ...{ kind: 'person', id, name, rials, ...(due && { day: due }) },
});

const linksTo = ({ t }: Basis, all: readonly Open[]) =>
  all.length === 1
    ? [{ title: all[0]!.name, route: all[0]!.route }]
    : [{ title: t('بدهی و طلب', 'Debts', 'الديون'), route: '/app/talab' }];

/** Those who were named; what they are called in a shared bill or a note counts, too. */
function meantIn({ basis, slots }: Asked, open: readonly Open[]): readonly Open[] | Answer {
  const { t } = basis;
  const without = slots.all('without').flatMap((said) => openWith(slots, open, said));
  const all = open.filter((one) => !without.includes(one));
  const said = slots.naming('who', 'who2', 'what');
  // "بدهی ۳ میلیونی به کیه"
  const sum = said.length === 0 ? slots.money() : undefined;
  const ofSum = all.filter(({ rials }) => sum && [sum.rials, ...sum.perhaps].includes(Math.abs(rials)));
  if (said.length === 0) return ofSum.length > 0 ? ofSum : all;
  const bearing = (isPerson: boolean) =>
    said.flatMap((one) => (one.slot.startsWith('who') === isPerson ? openWith(slots, all, one.said) : []));
  const [withThem, forThat] = [bearing(true), bearing(false)];
  // "سهم مینا از سفر" is neither all of hers nor that of others.
  const both = withThem.filter((one) => forThat.includes(one));
  const found = both.length > 0 ? both : [...withThem, ...forThat];
  // What others owe of the journey is not what Shiva gets.
  const stranger = withThem.length === 0 ? said.find(({ slot }) => slot.startsWith('who')) : undefined;
  if (found.length > 0 && !stranger) return [...new Set(found)];
  const name = (stranger ?? said[0]!).said;
  const [known] = slots.named(name, 'person');
  if (known)
    return {
      text: t(
        `با ${known.name} حسابی باز نیست.`,
        `Nothing is open with ${known.name}.`,
        `لا حساب مفتوحًا مع ${known.name}.`,
      ),
      facts: { rials: 0, yes: true, rows: [{ kind: 'person', id: known.id, name: known.name, rials: 0 }] },
    };
  const names = [...new Set(all.map((one) => one.name))];
  // "داداشم" is written down by his name.
  return slots.isRelative(name) && names.length > 0
    ? {
        text: t(
          `«${name}» به این نام ثبت نشده. کدام‌یک است؟`,
          `“${name}” is not recorded by that name. Who is it?`,
          `«${name}» غير مسجل بهذا الاسم. من صاحبه؟`,
        ),
        ask: { slot: 'who', options: names.map((one) => ({ said: one, label: one })) },
      }
    : unknown(basis, name, names);
}

/** What was paid back: in all, in the time that was named, or just the sum that was. */
function paidBack({ basis, form, slots }: Asked, found: readonly Open[]): Answer {
  const { t, money } = basis;
  const period = slots.period();
  // Of "that 18 million" it is asked how much came back.
  const claimed = form.endsWith('.back') ? undefined : slots.money();
  const payments = found.flatMap((one) => one.payments).toSorted((a, b) => +new Date(b.day) - +new Date(a.day));
  const meant = payments.filter(({ rials, day }) => {
    const isThen = !period || (+new Date(day) >= +period.from && +new Date(day) < +period.to);
    return isThen && (!claimed || [claimed.rials, ...claimed.perhaps].includes(rials));
  });
  const paid = meant.reduce((sum, { rials }) => sum + rials, 0);
  const left = sumOf(found);
  const [last] = meant.length > 0 ? meant : payments;
  const day = last && dayOf(basis, last.day);
  const [sum, lastSum] = [paid, last?.rials ?? 0].map((rials) => money.ofRials(rials));
  const isNarrowed = period !== undefined || claimed !== undefined;
  const then = period ? t(`${period.name} `, `${period.name}: `, `${period.name}: `) : '';
  const isWhether = form.endsWith('.paid');
  const none = isNarrowed
    ? t(`نه، ${then}چیزی پس داده نشده.`, `No. ${then}nothing was paid back.`, `لا. ${then}لم يُسدَّد شيء.`)
    : isWhether
      ? t('نه، هنوز چیزی پس داده نشده.', 'No, nothing was paid back yet.', 'لا، لم يُسدَّد شيء بعد.')
      : t('هنوز چیزی پس داده نشده.', 'Nothing was paid back yet.', 'لم يُسدَّد شيء بعد.');
  const latest = last
    ? ` ${t(`آخرین بار ${day} بود: ${lastSum}.`, `The last time was ${day}: ${lastSum}.`, `آخر مرة ${day}: ${lastSum}.`)}`
    : '';
  const yes = isNarrowed
    ? t('بله، ', 'Yes, ', 'نعم، ')
    : isWhether
      ? t('نه همه‌اش را؛ ', 'Not all of it: ', 'ليس كله؛ ')
      : '';
  const some =
    meant.length > 1
      ? t(
          `${yes}${sum} پس داده شده، آخرین بار ${day}.`,
          `${yes}${sum} was paid back, the last time on ${day}.`,
          `${yes}سُدّد ${sum}، آخرها في ${day}.`,
        )
      : t(`${yes}${sum} پس داده شده، ${day}.`, `${yes}${sum} was paid back on ${day}.`, `${yes}سُدّد ${sum} في ${day}.`);
  const head =
    left === 0 && !isNarrowed
      ? t('بله، همه‌اش تسویه شده.', 'Yes, all of it is settled.', 'نعم، سُوّي كله.')
      : meant.length > 0
        ? some
        : none + latest;
  const open = found.filter(({ rials }) => rials !== 0);
  const lines = open.map((one) => lineOf(basis, one));
  const rest = lines.length > 1 ? `\n\n${listed(lines)}` : lines.map((line) => ` ${line}.`).join('');
  return {
    text: head + rest,
    facts: {
      rials: form === 'owed.back' || isNarrowed ? paid : left,
      yes: isNarrowed ? meant.length > 0 : left === 0,
      ...(last && { day: last.day }),
      rows: found.map(rowOf),
    },
    links: linksTo(basis, found),
  };
}

/** What was asked for first, then the other side, and what remains of both. */
function onBalance({ t, money }: Basis, all: readonly Open[], isOwed: boolean): string {
  const sum = (isTheirs: boolean) => money.ofRials(Math.abs(sumOf(all.filter(({ rials }) => rials > 0 === isTheirs))));
  const [gets, owes, rest] = [sum(true), sum(false), money.ofRials(Math.abs(sumOf(all)))];
  const both = isOwed
    ? t(`${gets} طلب داری و ${owes} بدهکاری`, `You are owed ${gets} and owe ${owes}`, `لك ${gets} وعليك ${owes}`)
    : t(`${owes} بدهکاری و ${gets} طلب داری`, `You owe ${owes} and are owed ${gets}`, `عليك ${owes} ولك ${gets}`);
  const end =
    sumOf(all) < 0
      ? t(`روی هم ${rest} بدهکاری`, `on balance you owe ${rest}`, `والمحصلة عليك ${rest}`)
      : t(`روی هم ${rest} طلب داری`, `on balance you get ${rest}`, `والمحصلة لك ${rest}`);
  return `${both}${t('؛ ', '; ', '؛ ')}${end}:`;
}

function whenOf(basis: Basis, day: When | null | undefined): string {
  const { t, now } = basis;
  if (!day) return t('روزی برایش ثبت نشده است.', 'No day is recorded for it.', 'لا يوم مسجل له.');
  const on = dayOf(basis, day);
  return dayNumber(day) < dayNumber(now)
    ? t(`موعدش ${on} بود.`, `It was due on ${on}.`, `كان موعده ${on}.`)
    : t(`موعدش ${on} است.`, `It is due on ${on}.`, `موعده ${on}.`);
}

/** What was told, the loans, and the shares of bills that are set off against what the same people owe. */
function debtsWithLoans(basis: Basis, told: readonly Open[]): { readonly rials: number; readonly text: string } {
  const { t, money, rates } = basis;
  const loans = basis
    .recordsOf('aghsat', Aghsat)
    .filter((plan) => !isReceivable(plan) && !isSettled(plan))
    .reduce((sum, plan) => sum + (rates.inRials(planRemaining(plan), plan.currencyId ?? '') ?? 0), 0);
  if (loans === 0) return { rials: 0, text: '' };
  const { debts } = wealthOf(booksFor(basis, basis.now));
  const shares = debts - loans + sumOf(told);
  const [ofLoans, ofBills, ofPeople, all] = [loans, shares, -sumOf(told), debts].map((rials) => money.ofRials(rials));
  const parts = [
    told.length > 0 && t(`${ofPeople} به آدم‌ها`, `${ofPeople} to people`, `${ofPeople} لأشخاص`),
    t(`${ofLoans} وام و قسط`, `${ofLoans} of loans and installments`, `${ofLoans} قروض وأقساط`),
    shares >= leastShare &&
      t(`${ofBills} سهم خرج‌های مشترک`, `${ofBills} of shared bills`, `${ofBills} من الفواتير المشتركة`),
  ].filter((part) => part !== false);
  const named = joined(basis, parts);
  return {
    rials: -debts,
    text: t(`همه‌ی بدهی‌ات ${all} است: ${named}.`, `You owe ${all} in all: ${named}.`, `ديونك كلها ${all}: ${named}.`),
  };
}
/** In rials. */
const leastShare = 10_000;

const person: Tell = (asked) => {
  const { basis, form, slots } = asked;
  const { t, money } = basis;
  // What is owed to a bank are its loans.
  if (/^ow/.test(form) && asked.text.split(/[\s؟?]+/).some(isBank))
    return asked.answerAs('loan.left', [{ slot: 'account', said: 'بانک' }]);
  // "To whom does Amir owe money?" is asked of our own.
  const isOurs = ({ slot, said }: Mark) =>
    slot === 'who' &&
    slots.named(said, 'person').length === 0 &&
    slots.members.some((name) => slots.isCalled(name, said));
  if (slots.in('who').some(isOurs))
    return person({ ...asked, slots: slots.with(slots.marks.filter((mark) => !isOurs(mark))) });
  // "Who owes us more, Reza or Mina?"
  const { has } = read(asked.text);
  if (slots.has('who2') && has('more', 'fewer', 'most', 'least'))
    return asked.answerAs(has('fewer', 'least') ? 'which.least' : 'which.most', [
      ...slots.marks,
      { slot: 'what', said: 'بدهی' },
    ]);
  const found = meantIn(asked, openWithPeople(basis));
  if ('text' in found) return found;
  // "بدهی ۳ میلیونی به کیه"
  const isOne = slots.naming('who', 'what').length > 0 || slots.has('amount');
  const isOwed = form.startsWith('owed');
  // "Did anyone pay me back this month?"
  if ((isOne || slots.period() || form.endsWith('.back')) && /\.(?:paid|back)$/.test(form)) {
    const own = found.filter(({ rials }) => rials >= 0 === isOwed);
    return paidBack(asked, own.length > 0 ? own : found);
  }
  const open = found.filter(({ rials }) => rials !== 0);
  const isBoth = isOne || form === 'person.account';
  // With one person both sides count, whichever was asked for.
  const own = isBoth ? open : open.filter(({ rials }) => rials > 0 === isOwed);
  const others = isBoth ? [] : open.filter((one) => !own.includes(one));
  const otherSum = money.ofRials(Math.abs(sumOf(others)));
  const beside =
    others.length === 0
      ? ''
      : isOwed
        ? t(`خودت هم ${otherSum} بدهکاری.`, `You owe ${otherSum} yourself.`, `وعليك ${otherSum}.`)
        : t(`${otherSum} هم طلب داری.`, `You are owed ${otherSum}, too.`, `ولك ${otherSum}.`);
  const withLoans = form === 'owing.all' ? debtsWithLoans(basis, own) : { rials: 0, text: '' };
  // Who asks whom wants to hear of people first.
  const isOfAll = withLoans.rials < 0 && !isOne && !slots.has('without') && !ofWhom.test(asked.text);
  const cheques = form === 'owing.all' && !isOne ? chequesBeside(basis) : '';
  const links = linksTo(basis, own);
  if (own.length === 0) {
    const none = isOwed
      ? t('کسی به تو بدهکار نیست.', 'Nobody owes you anything.', 'لا دين لك على أحد.')
      : t('به کسی بدهکار نیستی.', 'You owe nobody anything.', 'لا دين عليك لأحد.');
    return {
      text: [none, withLoans.text, cheques, beside].filter(Boolean).join(' '),
      facts: { rials: 0, count: 0, rows: [] },
      links,
    };
  }
  const rials = sumOf(own);
  const total = money.ofRials(Math.abs(rials));
  const isMixed = own.some((one) => one.rials > 0) && own.some((one) => one.rials < 0);
  const head = isMixed
    ? onBalance(basis, own, isOwed)
    : rials > 0
      ? t(`روی هم ${total} طلب داری:`, `You get ${total} in all:`, `لك ${total} إجمالًا:`)
      : t(`این بدهی‌ها روی هم ${total} است:`, `These debts come to ${total}:`, `مجموع هذه الديون ${total}:`);
  const ofThatSide = own.filter((one) => !/^ow(?:ed|ing)/.test(form) || one.rials > 0 === isOwed);
  const day = (ofThatSide.length > 0 ? ofThatSide : own)
    .flatMap(({ due }) => due ?? [])
    .toSorted((a, b) => +new Date(a) - +new Date(b))
    .at(0);
  const lines = listed(own.map((one) => lineOf(basis, one)));
  return {
    text: [
      form.endsWith('.when') && whenOf(basis, day),
      isOfAll && withLoans.text,
      own.length > 1 ? `${head}\n\n${lines}` : `${lines}.`,
      !isOfAll && withLoans.text,
      cheques,
      beside,
    ]
      .filter(Boolean)
      .join(own.length > 1 ? '\n\n' : ' '),
    facts: { rials: isOfAll ? withLoans.rials : rials, count: own.length, ...(day && { day }), rows: own.map(rowOf) },
    links,
  };
};

/** "شام ۳٫۶ میلیون شد، چهار نفر بودیم": what each of them pays. */
const shareOf: Tell = (asked) => {
  const { basis, slots } = asked;
  const { t, money } = basis;
  const bill = slots.money()?.rials;
  if (!bill || slots.has('who')) return person(asked);
  const count = slots.count();
  slots.in('what');
  if (!count) return missing(t('چند نفر بودید؟', 'How many were you?', 'كم كنتم؟'), 'count');
  const [whole, each] = [bill, bill / count].map((rials) => money.ofRials(rials));
  return {
    text: t(
      `سهم هر نفر ${each} است: ${whole} برای ${count} نفر.`,
      `${each} each: ${whole} for ${count} people.`,
      `على كل واحد ${each}: ${whole} على ${count} أشخاص.`,
    ),
    facts: { rials: bill / count, count },
  };
};

const uses: readonly SlotName[] = ['who', 'what'];
const source = 'list_dong_balances';

export const peopleForms = {
  ...formRows('person.account owed.one owed.when owed.paid owed.back owing.one owing.when owing.paid', {
    ...{ tell: person, key: 'with_person', uses, source },
    label: ['حساب با یک نفر', 'How you stand with somebody', 'حسابك مع شخص'],
  }),
  ...formRows('owed.all', {
    ...{ tell: person, key: 'who_owes', uses: [], source },
    label: ['طلب‌ها', 'What others owe you', 'ما لك على الآخرين'],
  }),
  ...formRows('owing.all', {
    ...{ tell: person, key: 'debts', uses: [], source },
    label: ['بدهی‌ها', 'What you owe', 'ما عليك'],
  }),
  ...formRows('shared.bill', {
    ...{ tell: shareOf, key: 'who_owes', uses: [...uses, 'amount', 'count'], source },
    label: ['سهم از خرج مشترک', 'Your share of a bill', 'حصتك من فاتورة مشتركة'],
  }),
};

// What has to be paid: what comes next, what is late, how much it is, and whether the money is there for it.
import { dayNumber, startOfDay } from '#core/model/day-number.ts';
import type { OpenDue } from '#core/model/dues.ts';
import { Hoshdar } from '#core/model/records/hoshdar.ts';
import { Reminder } from '#core/model/records/reminder.ts';
import { booksFor } from '#server/features/advice/advice.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import { allDues, dayOfDue, isLate, lineOfDue, nameOfDue, rialsOfDue, rowOfDue, sumOfDues } from '../books/dues.ts';
import { type HeldKind, kindsSaid } from '../books/held.ts';
import { monthsUntil } from '../books/months.ts';
import { type Answer, type Asked, formRows, type SlotName, type Tell } from '../form.ts';
import { saysNothing } from '../referring-words.ts';
import { dayOf, joined, listed, unknown, yesOrNo } from '../say.ts';
import { namesNothing, type Slots } from '../slots/slots.ts';

const usualDays = 30;
const most = 10;

const usualTime = ({ t }: Basis): string =>
  t(`تا ${usualDays} روز آینده`, `Within ${usualDays} days`, `خلال ${usualDays} يومًا`);

const toCalendar = ({ t }: Basis) => [
  { title: t('تقویم سررسیدها', 'Calendar of dues', 'تقويم الاستحقاقات'), route: '/app/calendar' },
];

const kindOf: Partial<Record<HeldKind, OpenDue['kind']>> = { plan: 'aghsat', cheque: 'chek' };

const isIncome = (slots: Slots, said: string): boolean => ['حقوق', 'درآمد'].some((one) => slots.isCalled(one, said));

/** In English these are all that has to be paid, and "قبض‌ها" only what the house uses. */
export const anyBills = /^(?:(?:the|my|our|all|any|what|which|other)\s+)*bills$/i;

/** Those that bear the names; "قسط‌ها" are all of that kind. */
function namedIn({ basis, slots }: Asked, dues: readonly OpenDue[]): readonly OpenDue[] | Answer {
  // "اجاره و قسط‌ها" are the rent and all installments.
  const said = slots
    .in('what', 'what2', 'who')
    .flatMap((mark) => mark.said.split(/\s+(?:و|and)\s+|\s+و(?=ال)|[،,]\s*/u).map((part) => ({ ...mark, said: part })));
  // "Are our wages enough for the installments" asks of these alone.
  const named = said.filter(
    (mark) => !namesNothing(mark.said) && !isIncome(slots, mark.said) && !anyBills.test(mark.said),
  );
  const kinds = said.flatMap((mark) =>
    mark.slot === 'who' || named.includes(mark) ? [] : kindsSaid(mark.said).map((kind) => kindOf[kind]),
  );
  const ofKinds = dues.filter(({ kind }) => kinds.includes(kind));
  if (named.length === 0) return ofKinds.length > 0 ? ofKinds : dues;
  const byName = named.flatMap(({ said }) => {
    const of = slots.named(said, 'plan', 'cheque', 'rule', 'person', 'category', 'account');
    const ids = new Set(of.map(({ id }) => id));
    return dues.filter((due) => {
      const { id, record } = due;
      const category = due.kind === 'recurring' ? (due.record.categoryId ?? '') : '';
      const person = due.kind === 'talab' ? (due.record.mokhatab?.id ?? '') : '';
      const account = 'hesabBankiId' in record ? (record.hesabBankiId ?? '') : '';
      const above = basis.categories.get(category)?.parentId ?? '';
      return [id, record.id, category, above, person, account].some((one) => one !== '' && ids.has(one));
    });
  });
  const found = new Set([...ofKinds, ...byName]);
  return byName.length > 0
    ? dues.filter((due) => found.has(due))
    : unknown(basis, named.map(({ said }) => said).join(' '));
}

const due: Tell = (asked) => {
  const { basis, form, slots } = asked;
  const { t, money, now } = basis;
  const found = namedIn(asked, allDues(basis));
  if ('text' in found) return found;
  const out = found.filter(({ flow }) => flow === 'out');
  // A cheque that is late may be one that comes in.
  const isIn = form === 'due.late' && found.length < allDues(basis).length && !out.some((one) => isLate(basis, one));
  const all = out.length > 0 && !isIn ? out : found;
  const late = all.filter((one) => isLate(basis, one));
  const ahead = all.filter((one) => !isLate(basis, one));
  const links = toCalendar(basis);
  const period = slots.dueTime();
  // What fell due in a month that is over was spent.
  if (period && period.kind !== 'day' && +period.to <= now && form !== 'due.late') return asked.answerAs('spent.sum');
  // Nobody who asks for a forgotten bill wants to miss the installment that is late.
  const others = form === 'due.late' && late.length === 0 ? allDues(basis).filter((one) => isLate(basis, one)) : [];
  const alsoLate = others.filter(({ flow }) => flow === all[0]?.flow);
  if (alsoLate.length > 0 && !(period && +period.from > now)) {
    const sum = money.ofRials(sumOfDues(basis, alsoLate));
    const said = joined(basis, slots.all('what', 'what2', 'who')).replace(/(?<=ها)ی$/u, '');
    return {
      text: `${t(`از «${said}» چیزی عقب نیفتاده، ولی ${sum} دیگر عقب افتاده:`, `Nothing of “${said}” is overdue, but ${sum} elsewhere is:`, `لا شيء متأخر من «${said}»، لكن ${sum} غيرها متأخرة:`)}\n\n${listed(alsoLate.map((one) => lineOfDue(basis, one)))}`,
      facts: { rials: 0, count: 0, rows: alsoLate.map((one) => rowOfDue(basis, one)) },
      links,
    };
  }
  if (form === 'due.late' && !(period && +period.from > now)) {
    const rials = sumOfDues(basis, late);
    const next = ahead[0]
      ? t(
          `بعدی: ${lineOfDue(basis, ahead[0])}.`,
          `Next: ${lineOfDue(basis, ahead[0])}.`,
          `التالي: ${lineOfDue(basis, ahead[0])}.`,
        )
      : '';
    return {
      text:
        late.length > 0
          ? `${t(`${money.ofRials(rials)} عقب افتاده:`, `${money.ofRials(rials)} is overdue:`, `${money.ofRials(rials)} متأخر:`)}\n\n${listed(late.map((one) => lineOfDue(basis, one)))}`
          : [t('چیزی عقب نیفتاده.', 'Nothing is overdue.', 'لا شيء متأخر.'), next].filter(Boolean).join(' '),
      facts: { rials, count: late.length, rows: late.map((one) => rowOfDue(basis, one)) },
      links,
    };
  }
  const isNamed = found.length < allDues(basis).length && slots.has('what', 'what2', 'who');
  const [from, to] = period ? [period.from, period.to] : [startOfDay(now), startOfDay(now, usualDays + 1)];
  const isThen = ({ date }: OpenDue) => dayNumber(date) >= dayNumber(from) && dayNumber(date) < dayNumber(to);
  const then = ahead.filter(isThen);
  const name = period?.name ?? usualTime(basis);
  const [next] = ahead;
  // Of one thing the next is told, "قسط‌ها" are all of that time.
  if (form === 'due.next' || (isNamed && !period && then.length < 2)) {
    if (!next)
      return { text: t('هیچ سررسیدی در پیش نیست.', 'Nothing is due.', 'لا شيء مستحق.'), facts: { rows: [] }, links };
    const rest = ahead[1]
      ? ` ${t(`بعد از آن: ${lineOfDue(basis, ahead[1])}.`, `After that: ${lineOfDue(basis, ahead[1])}.`, `بعده: ${lineOfDue(basis, ahead[1])}.`)}`
      : '';
    return {
      text: `${lineOfDue(basis, next)}.${rest}`,
      facts: {
        rials: rialsOfDue(basis, next),
        day: next.date,
        rows: ahead.slice(0, most).map((one) => rowOfDue(basis, one)),
      },
      links,
    };
  }
  const few = 3;
  const lateOnes = late.length > few ? '' : `\n${late.map((one) => `- ${lineOfDue(basis, one)}`).join('\n')}`;
  const before =
    late.length > 0
      ? `\n\n${t(`${late.length} سررسید هم عقب افتاده: ${money.ofRials(sumOfDues(basis, late))}.`, `${late.length} payments are overdue, too: ${money.ofRials(sumOfDues(basis, late))}.`, `و${late.length} استحقاقات متأخرة: ${money.ofRials(sumOfDues(basis, late))}.`)}${lateOnes}`
      : '';
  if (then.length === 0) {
    const none = t(`${name} سررسیدی نداری.`, `${name}: nothing is due.`, `${name}: لا شيء مستحق.`);
    const behind = ahead.find(({ date }) => dayNumber(date) >= dayNumber(to)) ?? next;
    const line = behind && lineOfDue(basis, behind);
    const later = line ? ` ${t(`بعدی: ${line}.`, `Next: ${line}.`, `التالي: ${line}.`)}` : '';
    return {
      text: none + later + before,
      facts: { rials: 0, count: 0, rows: [], ...(behind && { day: behind.date }) },
      links,
    };
  }
  const rials = sumOfDues(basis, then);
  const more =
    then.length > most
      ? [t(`… و ${then.length - most} مورد دیگر`, `… and ${then.length - most} more`, `… و${then.length - most} غيرها`)]
      : [];
  return {
    text: `${t(`${name} ${money.ofRials(rials)} باید بدهی:`, `${name}: ${money.ofRials(rials)} is to be paid:`, `${name}: عليك دفع ${money.ofRials(rials)}:`)}\n\n${listed([...then.slice(0, most).map((one) => lineOfDue(basis, one)), ...more])}${before}`,
    facts: { rials, count: then.length, day: then[0]!.date, rows: then.map((one) => rowOfDue(basis, one)) },
    links,
  };
};

/** One is taken from its own account, however much lies on the others; all together live from all that is at hand. */
const covered: Tell = (asked) => {
  const { basis, form, slots } = asked;
  const { t, money, now, advice } = basis;
  const isOfCheques = form === 'cheque.covered';
  const all = allDues(basis).filter(({ flow, kind }) => flow === 'out' && (!isOfCheques || kind === 'chek'));
  const named = namedIn(asked, all);
  const isOne = slots.in('what', 'who').some(({ said }) => !isIncome(slots, said)) || isOfCheques;
  const on = isOne ? (slots.period('when', true) ?? slots.period('due')) : undefined;
  const sum = isOfCheques ? slots.money() : undefined;
  const isMeant = (one: OpenDue) =>
    (!on || (dayNumber(one.date) >= dayNumber(on.from) && dayNumber(one.date) < dayNumber(on.to))) &&
    (!sum || [sum.rials, ...sum.perhaps].includes(rialsOfDue(basis, one)));
  // "And in Bahman?" is no longer about the cheque of this month.
  const then =
    'text' in named
      ? []
      : ([named, isOfCheques ? all : []].map((some) => some.filter(isMeant)).find(({ length }) => length) ?? []);
  const found = 'text' in named || then.length > 0 || isOfCheques ? ('text' in named ? named : then) : named;
  // What comes in needs no cover: "چک مینا پولش هست؟"
  if ('text' in found) return isOfCheques ? asked.answerAs('cheque.when') : found;
  const links = toCalendar(basis);
  const [first] = found;
  if (!first)
    return {
      text: t('سررسیدی در پیش نیست.', 'Nothing is due.', 'لا شيء مستحق.'),
      facts: { yes: true, rials: 0 },
      links,
    };
  const { accounts, balances } = booksFor(basis, now);
  const said = new Set(slots.all('account').flatMap((one) => slots.named(one, 'account').map(({ id }) => id)));
  const accountId = 'hesabBankiId' in first.record ? first.record.hesabBankiId : null;
  const account = accounts.find(({ id }) => (said.size > 0 ? said.has(id) : id === accountId));
  if (!isOne && account && said.size > 0) {
    const until = slots.dueTime()?.to ?? startOfDay(now, usualDays + 1);
    const then = slots.dueTime()?.name ?? usualTime(basis);
    const own = found.filter(
      ({ record, date }) =>
        'hesabBankiId' in record && record.hesabBankiId === account.id && dayNumber(date) < dayNumber(until),
    );
    const [due, held] = [sumOfDues(basis, own), balances.get(account.id) ?? 0];
    const [sum, left, name] = [money.ofRials(due), money.ofRials(Math.abs(held - due)), account.name];
    return {
      text:
        held >= due
          ? t(
              `بله. ${then} ${sum} از «${name}» می‌رود و ${left} می‌ماند.`,
              `Yes. ${then}: ${sum} is taken from “${name}”, and ${left} stays.`,
              `نعم. ${then}: يُسحب ${sum} من «${name}» ويبقى ${left}.`,
            )
          : t(
              `نه. ${then} ${sum} از «${name}» می‌رود و ${left} کم است.`,
              `No. ${then}: ${sum} is taken from “${name}”, which lacks ${left}.`,
              `لا. ${then}: يُسحب ${sum} من «${name}» وينقصه ${left}.`,
            ),
      facts: { yes: held >= due, rials: Math.max(due - held, 0), rows: own.map((one) => rowOfDue(basis, one)) },
      links,
    };
  }
  if (isOne && account) {
    const until = first.date;
    // Cheques that fall due before it are taken from there, too; what comes in until then nobody can promise.
    const fromThere = allDues(basis).filter(
      (one) =>
        one === first ||
        (one.kind === 'chek' &&
          one.flow === 'out' &&
          one.record.hesabBankiId === account.id &&
          dayNumber(one.date) < dayNumber(until)),
    );
    const missing = sumOfDues(basis, fromThere) - (balances.get(account.id) ?? 0);
    const others = fromThere.filter((one) => one !== first).map((one) => nameOfDue(basis, one));
    const beside =
      others.length > 0
        ? t(
            ` و ${joined(basis, others)} پیش از آن`,
            ` and, before it, ${joined(basis, others)}`,
            ` و${joined(basis, others)} قبله`,
          )
        : '';
    const [name, sum, day] = [nameOfDue(basis, first), money.ofRials(rialsOfDue(basis, first)), dayOfDue(basis, until)];
    const elsewhere = [...balances].reduce((all, [id, rials]) => (id === account.id ? all : all + rials), 0);
    const move =
      elsewhere >= missing
        ? t(
            'پولش در حساب‌های دیگرت هست؛ تا آن روز جابه‌جا کن.',
            'Your other accounts hold it: move it by then.',
            'المال في حساباتك الأخرى؛ انقله قبل ذلك اليوم.',
          )
        : t('تا آن روز جورش کن.', 'Find it by then.', 'دبّره قبل ذلك اليوم.');
    const facts = { yes: missing <= 0, rials: Math.max(missing, 0), day: until, rows: [rowOfDue(basis, first)] };
    return {
      text:
        missing <= 0
          ? t(
              `بله. برای ${name} (${sum}، ${day}) در «${account.name}» پول کافی هست.`,
              `Yes. “${account.name}” holds enough for it: ${name}, ${sum}, ${day}.`,
              `نعم. في «${account.name}» ما يكفي له: ${name}، ${sum}، ${day}.`,
            )
          : t(
              `نه هنوز. برای ${name} (${sum}، ${day})${beside} در «${account.name}» ${money.ofRials(missing)} کم است. ${move}`,
              `Not yet. “${account.name}” lacks ${money.ofRials(missing)} for it: ${name}, ${sum}, ${day}${beside}. ${move}`,
              `ليس بعد. ينقص «${account.name}» ${money.ofRials(missing)} له: ${name}، ${sum}، ${day}${beside}. ${move}`,
            ),
      facts,
      links,
    };
  }
  const until = slots.dueTime();
  // Beyond this month usual spending counts, too.
  if (until && monthsUntil(basis, startOfDay(until.to, -1)) > 0) return asked.answerAs('plan.month_end');
  const isBefore = (day: number) => !until || day < dayNumber(until.to);
  const shortOn = advice.shortOn && isBefore(advice.shortOn.day) ? advice.shortOn : null;
  const next = lineOfDue(basis, first);
  return {
    text: shortOn
      ? t(
          `نه؛ ${dayOf(basis, startOfDay(now, shortOn.day - dayNumber(now)))} ${money.ofRials(shortOn.rials)} کم می‌آوری.`,
          `No: on ${dayOf(basis, startOfDay(now, shortOn.day - dayNumber(now)))} you will be ${money.ofRials(shortOn.rials)} short.`,
          `لا؛ في ${dayOf(basis, startOfDay(now, shortOn.day - dayNumber(now)))} سينقصك ${money.ofRials(shortOn.rials)}.`,
        )
      : `${yesOrNo(basis, true)}${t('، پولش هست. بعدی: ', ', the money is there. Next: ', '، المال موجود. التالي: ')}${next}.`,
    facts: { yes: !shortOn, rials: shortOn?.rials ?? 0, rows: found.slice(0, most).map((one) => rowOfDue(basis, one)) },
    links,
  };
};

/** More of them bear no name of their own: "our payments". */
const mostNamed = 3;

/** What is paid each month whatever happens. */
const fixed: Tell = (asked) => {
  const { basis, slots } = asked;
  // "How much is the rent every month?" asks of one of them.
  const isOfOne = slots.all('what').some((said) => {
    const { length } = slots.named(said, 'rule', 'plan', 'category');
    return length > 0 && length <= mostNamed && !saysNothing(said);
  });
  if (isOfOne) return asked.answerAs('spent.rate');
  const { t, money, advice } = basis;
  const { all, installments, parts } = advice.regularDues;
  if (all === 0)
    return {
      text: t('هیچ خرج ثابتی ثبت نشده است.', 'No fixed cost is recorded.', 'لا مصاريف ثابتة مسجلة.'),
      facts: { rials: 0 },
    };
  const [sum, part] = [all, installments].map((rials) => money.ofRials(rials));
  const ofLoans =
    installments > 0 && t(`${part} آن قسط است.`, `${part} of it are installments.`, `منها ${part} أقساط.`);
  const head = [
    t(`هر ماه ${sum} خرج ثابت داری.`, `${sum} is fixed each month.`, `لديك كل شهر ${sum} مصاريف ثابتة.`),
    ofLoans,
  ];
  const lines = parts.map(({ name, rials }) => `${name}: ${money.ofRials(rials)}`);
  return {
    text: `${head.filter(Boolean).join(' ')}\n\n${listed(lines)}`,
    facts: { rials: all, rows: parts },
    links: [{ title: t('تکرارشونده‌ها', 'Recurring', 'المتكررة'), route: '/app/recurring' }],
  };
};

const reminders: Tell = ({ basis }) => {
  const { t, now, recordsOf } = basis;
  const own = recordsOf('reminder', Reminder)
    .flatMap(({ id, title, at, active, doneAt }) => (active && !doneAt && at ? { id, title, at } : []))
    .toSorted((a, b) => +new Date(a.at) - +new Date(b.at));
  const alerts = recordsOf('hoshdar', Hoshdar).filter(({ faal }) => faal);
  const lines = [
    ...own.map(({ title, at }) => `${title}${t('، ', ', ', '، ')}${dayOf(basis, at)}`),
    ...alerts.map(({ onvan }) => t(`هشدار «${onvan}»`, `Alert “${onvan}”`, `تنبيه «${onvan}»`)),
  ];
  const ahead = own.find(({ at }) => +new Date(at) > now);
  return {
    text: lines.length > 0 ? listed(lines) : t('یادآوری نداری.', 'You have no reminders.', 'لا تذكيرات لديك.'),
    facts: {
      ...{ count: lines.length, ...(ahead && { day: ahead.at }) },
      rows: own.map(({ id, title, at }) => ({ kind: 'reminder', id, name: title, day: at })),
    },
    links: [{ title: t('یادآورها', 'Reminders', 'التذكيرات'), route: '/app/reminders' }],
  };
};

const uses: readonly SlotName[] = ['what', 'who', 'when'];
const source = 'list_upcoming_dues';

export const dueForms = {
  ...formRows('due.list due.sum due.next due.late:late', {
    ...{ tell: due, key: 'dues', uses, source },
    label: ['پرداخت‌های پیش رو', 'What has to be paid', 'ما يجب دفعه'],
  }),
  ...formRows('due.covered cheque.covered:cheques_covered', {
    ...{ tell: covered, key: 'dues_covered', uses, source },
    label: ['کافی‌بودن پول برای سررسیدها', 'Whether the money is enough for it', 'هل يكفي المال'],
  }),
  ...formRows('due.fixed', {
    ...{ tell: fixed, key: 'commitments', uses: ['what'], source: 'list_recurring' },
    label: ['خرج‌های ثابت ماهانه', 'Fixed monthly costs', 'المصاريف الشهرية الثابتة'],
  }),
  ...formRows('reminders.all', {
    ...{ tell: reminders, key: 'reminders', uses: [], source },
    label: ['یادآورها', 'Reminders', 'التذكيرات'],
  }),
};

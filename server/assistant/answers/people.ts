// Who owes whom: how much, what for, until when, and what was paid back.
import { wealthOf } from '#core/model/advice/figures.ts';
import { dayNumber } from '#core/model/day-number.ts';
import { isReceivable, isSettled } from '#core/model/installments/plan.ts';
import type { When } from '#core/model/jalali.ts';
import { Aghsat } from '#core/model/records/aghsat.ts';
import { booksFor } from '#server/features/advice/advice.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import { type Open, openWith, openWithPeople } from '../books/people.ts';
import { type Answer, type Asked, formRows, type Row, type SlotName, type Tell } from '../form.ts';
import { dayOf, listed, unknown } from '../say.ts';

const sumOf = (all: readonly Open[]): number => all.reduce((sum, { rials }) => sum + rials, 0);

function lineOf(basis: Basis, { name, rials, why, due }: Open): string {
  const { t, money } = basis;
  const sum = money.ofRials(Math.abs(rials));
  const until = due ? t(`، تا ${dayOf(basis, due)}`, `, until ${dayOf(basis, due)}`, `، حتى ${dayOf(basis, due)}`) : '';
  const rest = `${why && ` (${why})`}${until}`;
  return rials > 0
    ? t(`${name} ${sum} به تو بدهکار است${rest}`, `${name} owes you ${sum}${rest}`, `${name} مدين لك بـ${sum}${rest}`)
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
function meantIn({ basis, slots }: Asked, all: readonly Open[]): readonly Open[] | Answer {
  const said = slots.naming('who', 'what');
  if (said.length === 0) return all;
  const found = said.flatMap((one) => openWith(slots, all, one.said));
  if (found.length > 0) return [...new Set(found)];
  const [first] = said;
  const [known] = slots.named(first!.said, 'person');
  const { t } = basis;
  return known
    ? {
        text: t(
          `با ${known.name} حسابی باز نیست.`,
          `Nothing is open with ${known.name}.`,
          `لا حساب مفتوحًا مع ${known.name}.`,
        ),
        facts: { rials: 0, yes: true, rows: [{ kind: 'person', id: known.id, name: known.name, rials: 0 }] },
      }
    : unknown(basis, first!.said, [...new Set(all.map(({ name }) => name))]);
}

/** What was paid back, and what is still open of it. */
function paidBack({ basis, form }: Asked, found: readonly Open[]): Answer {
  const { t, money } = basis;
  const paid = found.reduce((sum, one) => sum + one.paid, 0);
  const left = sumOf(found);
  const last = found.map(({ lastPaid }) => lastPaid).find((day) => day !== null);
  const at = last
    ? t(
        `، آخرین بار ${dayOf(basis, last)}`,
        `, the last time on ${dayOf(basis, last)}`,
        `، آخرها في ${dayOf(basis, last)}`,
      )
    : '';
  const sum = money.ofRials(paid);
  const head =
    left === 0
      ? t(`بله، همه‌اش تسویه شده.`, 'Yes, all of it is settled.', 'نعم، سُوّي كله.')
      : paid > 0
        ? t(`${sum} از آن پس داده شده${at}.`, `${sum} of it was paid back${at}.`, `سُدّد منه ${sum}${at}.`)
        : t('هنوز چیزی پس داده نشده.', 'Nothing was paid back yet.', 'لم يُسدَّد شيء بعد.');
  const open = found.filter(({ rials }) => rials !== 0);
  return {
    text: [head, ...(open.length > 0 ? [listed(open.map((one) => lineOf(basis, one)))] : [])].join(
      open.length > 1 ? '\n\n' : ' ',
    ),
    facts: { rials: form === 'owed.back' ? paid : left, yes: left === 0, rows: found.map(rowOf) },
    links: linksTo(basis, found),
  };
}

function whenOf(basis: Basis, day: When | null | undefined): string {
  const { t, now } = basis;
  if (!day) return t('روزی برایش ثبت نشده است.', 'No day is recorded for it.', 'لا يوم مسجل له.');
  const on = dayOf(basis, day);
  return dayNumber(day) < dayNumber(now)
    ? t(`موعدش ${on} بود.`, `It was due on ${on}.`, `كان موعده ${on}.`)
    : t(`موعدش ${on} است.`, `It is due on ${on}.`, `موعده ${on}.`);
}

const person: Tell = (asked) => {
  const { basis, form, slots } = asked;
  const { t, money } = basis;
  const found = meantIn(asked, openWithPeople(basis));
  if ('text' in found) return found;
  const isOne = slots.naming('who', 'what').length > 0;
  if (isOne && /\.(?:paid|back)$/.test(form)) return paidBack(asked, found);
  const open = found.filter(({ rials }) => rials !== 0);
  const isOwed = form.startsWith('owed');
  const isBoth = isOne || form === 'person.account';
  // With one person both sides count, whichever was asked for.
  const own = isBoth ? open : open.filter(({ rials }) => rials > 0 === isOwed);
  const others = isBoth ? [] : open.filter((one) => !own.includes(one));
  const otherSum = money.ofRials(Math.abs(sumOf(others)));
  const beside =
    others.length === 0
      ? ''
      : isOwed
        ? t(`خودت هم ${otherSum} بدهکاری.`, `You owe ${otherSum} yourself.`, `وأنت مدين بـ${otherSum}.`)
        : t(`${otherSum} هم طلب داری.`, `You are owed ${otherSum}, too.`, `ولك ${otherSum}.`);
  const allDebts = money.ofRials(wealthOf(booksFor(basis, basis.now)).debts);
  const withLoans =
    form === 'owing.all' && basis.recordsOf('aghsat', Aghsat).some((plan) => !isReceivable(plan) && !isSettled(plan))
      ? t(
          `با وام‌ها و قسط‌ها همه‌ی بدهی‌ات ${allDebts} است.`,
          `With loans and installments all your debts come to ${allDebts}.`,
          `مع القروض والأقساط تبلغ ديونك كلها ${allDebts}.`,
        )
      : '';
  const links = linksTo(basis, own);
  if (own.length === 0) {
    const none = isOwed
      ? t('کسی به تو بدهکار نیست.', 'Nobody owes you anything.', 'لا أحد مدين لك.')
      : t('به کسی بدهکار نیستی.', 'You owe nobody anything.', 'لست مدينًا لأحد.');
    return {
      text: [none, withLoans, beside].filter(Boolean).join(' '),
      facts: { rials: 0, count: 0, rows: [] },
      links,
    };
  }
  const rials = sumOf(own);
  const total = money.ofRials(Math.abs(rials));
  const count = new Set(own.map(({ id }) => id)).size;
  const of = count > 1 ? t(` از ${count} نفر`, ` from ${count} people`, ` على ${count} أشخاص`) : '';
  const to = count > 1 ? t(` به ${count} نفر`, ` to ${count} people`, ` لـ${count} أشخاص`) : '';
  const head =
    rials > 0
      ? t(`روی هم ${total}${of} طلب داری:`, `You get ${total}${of} on the whole:`, `لك ${total}${of} إجمالًا:`)
      : t(`روی هم ${total}${to} بدهکاری:`, `You owe ${total}${to} on the whole:`, `عليك ${total}${to} إجمالًا:`);
  const ofThatSide = own.filter((one) => !/^ow(?:ed|ing)/.test(form) || one.rials > 0 === isOwed);
  const day = ofThatSide.find(({ due }) => due)?.due;
  const lines = listed(own.map((one) => lineOf(basis, one)));
  return {
    text: [
      form.endsWith('.when') && whenOf(basis, day),
      own.length > 1 ? `${head}\n\n${lines}` : `${lines}.`,
      withLoans,
      beside,
    ]
      .filter(Boolean)
      .join(own.length > 1 ? '\n\n' : ' '),
    facts: { rials, count: own.length, ...(day && { day }), rows: own.map(rowOf) },
    links,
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
    ...{ tell: person, key: 'who_owes', uses, source },
    label: ['سهم از خرج مشترک', 'Your share of a bill', 'حصتك من فاتورة مشتركة'],
  }),
};

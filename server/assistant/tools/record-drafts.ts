// What the assistant proposes about cheques, new goals, loans and whatever is no longer wanted.
import { isChequeSettled } from '#core/model/cheques.ts';
import { formatNumber } from '#core/model/format.ts';
import { addMonths, formatJalaliDateLong, jalaliMonthStart, yearMonthOf } from '#core/model/jalali.ts';
import type { TextTriple } from '#core/model/language.ts';
import { Chek } from '#core/model/records/chek.ts';
import { DaraeiKarbari } from '#core/model/records/daraei.ts';
import type { Named, NamedKind } from '../household.ts';
import type { Question } from '../question.ts';
import { type Answer, tool } from '../tool.ts';
import { field, inForeignMoney, preparing, saidAmount, sure } from './proposing.ts';
import { titleOf } from './statement.ts';

const noon = 12 * 3_600_000;
const ask = ({ basis: { t } }: Question, ...text: TextTriple): Answer => ({ text: t(...text), isAsking: true });

/** "Until Nowruz" and "on the 20th" both end on a day. */
function dayAhead({ basis: { now }, coming }: Question): Date | undefined {
  const end = coming && new Date(+coming.to - noon);
  return end && +end > now ? end : undefined;
}

function newCheque(question: Question): Answer | undefined {
  const { basis } = question;
  const { t, language } = basis;
  const amount = saidAmount(question);
  if (amount === null) return inForeignMoney(basis);
  if (!amount) return;
  const day = dayAhead(question);
  const counterparty = titleOf(question, () => false);
  question.takeAll();
  if (!day) return ask(question, 'سررسید چک چه روزی است؟', 'On which day is the cheque due?', 'في أي يوم يستحق الشيك؟');
  const isReceived = question.has('got', 'toMe', 'came');
  return sure(basis, {
    type: 'create_cheque',
    summary: counterparty,
    payload: { amount, dateIso: day.toISOString(), kind: isReceived ? 'daryafti' : 'pardakhti', counterparty },
    fields: [
      ...field(
        t('چک', 'Cheque', 'الشيك'),
        isReceived ? t('دریافتی', 'Received', 'مستلم') : t('پرداختی', 'Written by you', 'صادر منك'),
      ),
      ...field(isReceived ? t('از', 'From', 'من') : t('به', 'To', 'إلى'), counterparty),
      ...field(t('سررسید', 'Due', 'الاستحقاق'), formatJalaliDateLong(day, language)),
    ],
  });
}

function newGoal(question: Question): Answer | undefined {
  const { basis } = question;
  const { t, language } = basis;
  const amount = saidAmount(question);
  if (amount === null) return inForeignMoney(basis);
  if (!amount) return;
  const day = dayAhead(question);
  // "برای خرید موتور" is for buying it.
  const title = titleOf(question, () => false, ['bought']);
  question.takeAll();
  if (!title) return ask(question, 'هدف برای چیست؟', 'What is the goal for?', 'ما الغرض من الهدف؟');
  return sure(basis, {
    type: 'create_savings_goal',
    summary: title,
    payload: { title, amount, ...(day && { dateIso: day.toISOString() }) },
    fields: [
      ...field(t('هدف', 'Goal', 'الهدف'), title),
      ...field(t('تا', 'By', 'حتى'), day && formatJalaliDateLong(day, language)),
    ],
  });
}

/** "وام ۱۰۰ میلیونی گرفتم، ۲۴ قسط ۵ میلیونی": the first installment is due in a month unless a day was named. */
function newLoan(question: Question): Answer | undefined {
  const { basis } = question;
  const { t, money, language, now } = basis;
  const rials = question.amounts;
  if (rials.includes(null)) return inForeignMoney(basis);
  const [count] = question.counts;
  const sums = (rials as readonly number[]).toSorted((a, b) => b - a);
  const each = sums.length > 1 ? sums.at(-1)! : undefined;
  const [principal] = sums;
  question.takeAll();
  if (!principal || !count || !each) {
    return ask(
      question,
      'بگو چند قسط است و هر قسط چقدر، مثلاً «وام ۱۰۰ میلیونی گرفتم با ۲۴ قسط ۵ میلیونی».',
      'Say how many installments there are and how much each is, such as “I took a loan of 100 million with 24 installments of 5 million”.',
      'قل كم عدد الأقساط ومبلغ كل قسط، مثل «أخذت قرضًا بـ ١٠٠ مليون مع ٢٤ قسطًا كل منها ٥ ملايين».',
    );
  }
  const next = jalaliMonthStart(addMonths(yearMonthOf(now), 1));
  const first = dayAhead(question) ?? new Date(+next + noon);
  const title = t('وام', 'Loan', 'قرض');
  return sure(basis, {
    type: 'create_installment',
    summary: title,
    payload: {
      title,
      headline: t(
        `وام ${money.ofRials(principal)}`,
        `Loan of ${money.ofRials(principal)}`,
        `قرض ${money.ofRials(principal)}`,
      ),
      total: each * count.value,
      plan: {
        installmentCount: count.value,
        installmentAmount: each,
        firstDueDateIso: first.toISOString(),
        principal,
      },
    },
    fields: [
      ...field(
        t('قسط‌ها', 'Installments', 'الأقساط'),
        `${formatNumber(count.value, { language })} × ${money.ofRials(each)}`,
      ),
      ...field(t('اولین قسط', 'First one', 'القسط الأول'), formatJalaliDateLong(first, language)),
    ],
  });
}

interface Removable {
  readonly kind: NamedKind;
  readonly type: string;
  readonly label: TextTriple;
}

const removable: readonly Removable[] = [
  { kind: 'goal', type: 'delete_savings_goal', label: ['هدف', 'Goal', 'الهدف'] },
  { kind: 'cheque', type: 'delete_cheque', label: ['چک', 'Cheque', 'الشيك'] },
  { kind: 'asset', type: 'delete_asset', label: ['خرید', 'Purchase', 'الشراء'] },
];

/** Of what is held: the open cheques with somebody, the purchases of an asset. */
function heldOf(question: Question, kind: NamedKind, { id, name }: Named): readonly Named[] {
  const { recordsOf, money, language } = question.basis;
  const dated = (sum: string, date: string | null) =>
    [`${name}: ${sum}`, date && formatJalaliDateLong(date, language)].filter(Boolean).join(' · ');
  if (kind === 'cheque') {
    return recordsOf('chek', Chek)
      .filter((cheque) => cheque.id === id && !isChequeSettled(cheque))
      .map((cheque) => ({
        ...{ kind, id: cheque.id },
        name: dated(money.own(cheque.mablagh, cheque.currencyId), cheque.tarikhSarRasid),
      }));
  }
  if (kind !== 'asset') return [{ kind, id, name }];
  return recordsOf('daraei', DaraeiKarbari)
    .filter(({ daraeiTypeId }) => daraeiTypeId === id)
    .map((purchase) => ({
      kind,
      id: purchase.id,
      name: dated(formatNumber(Number(purchase.meghdar), { decimals: 3, language }), purchase.tarikhKharid),
    }));
}

function removeRecord(question: Question): Answer | undefined {
  const { basis, chosen } = question;
  for (const { kind, type, label } of removable) {
    const named = question.named(kind);
    const all = named ? heldOf(question, kind, named) : [];
    const one = all.length === 1 ? all[0] : all.find(({ id }) => id === chosen?.id);
    const prompt = basis.t('کدام یکی؟', 'Which one?', 'أيّها؟');
    if (!one && all.length > 1) {
      return {
        text: prompt,
        choose: { prompt, options: all.slice(0, 6).map((each) => ({ kind, id: each.id, label: each.name })) },
      };
    }
    if (one) {
      return sure(basis, {
        ...{ type, summary: one.name, payload: { id: one.id } },
        fields: field(basis.t(...label), one.name),
      });
    }
  }
  return;
}

const drafts = true;

export const recordDrafts = {
  draft_cheque: tool(preparing, ['draft_cheque'], newCheque, { drafts }),
  draft_new_goal: tool(preparing, ['draft_savings_goal'], newGoal, { drafts }),
  draft_loan: tool(preparing, ['list_installments'], newLoan, { drafts }),
  delete_record: tool(preparing, ['find_transactions'], removeRecord, { drafts }),
};

// What the assistant proposes to write down of cheques, goals and loans.
import { formatNumber } from '#core/model/format.ts';
import { addMonths, formatJalaliDateLong, jalaliMonthStart, yearMonthOf } from '#core/model/jalali.ts';
import type { TextTriple } from '#core/model/language.ts';
import type { Question } from '../question.ts';
import { type Answer, tool } from '../tool.ts';
import { dayAhead, field, halfDay, inForeignMoney, preparing, saidAmount, sure } from './proposing.ts';
import { titleOf } from './statement.ts';

const ask = ({ basis: { t } }: Question, ...text: TextTriple): Answer => ({ text: t(...text), isAsking: true });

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
  const first = dayAhead(question) ?? new Date(+next + halfDay);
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

const drafts = true;

export const recordDrafts = {
  draft_cheque: tool(preparing, ['draft_cheque'], newCheque, { drafts }),
  draft_new_goal: tool(preparing, ['draft_savings_goal'], newGoal, { drafts }),
  draft_loan: tool(preparing, ['list_installments'], newLoan, { drafts }),
};

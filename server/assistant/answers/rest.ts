// What is asked of the app, of the page one is on, of the last answer, or of nothing that a household's books hold.
import type { TextTriple } from '#core/model/language.ts';
import { type Asked, type FormRow, formRows, type Row, type Tell } from '../form.ts';
import { purposeOf } from '../guide.ts';
import { helpFor, talkFor } from '../help/answer.ts';
import { dayOf, listed } from '../say.ts';
import { suggestionAbout } from '../suggestions.ts';

const help: Tell = ({ basis, text }) => helpFor(basis, text);

const small: Tell = ({ basis, form, text }) => talkFor(basis, text, form === 'world');

const about: Tell = (asked) => purposeOf(asked.page.scope, asked.basis.t) ?? help(asked);

/** What tells most about the subject of a story or a notification, by the first word of its code. */
const formOfStory: Readonly<Record<string, string>> = {
  ...{ cash: 'plan.month_end', due: 'due.list', reminder: 'due.list', recurring: 'due.fixed' },
  ...{ debt: 'loan.next', aghsat: 'loan.next', chek: 'cheque.when', cheque: 'cheque.when', budget: 'budgets.all' },
  ...{ goal: 'goals.all', hadaf: 'goals.all', plan: 'month.plan', assets: 'assets.all', spend: 'plan.less' },
  ...{ habit: 'plan.less', savings: 'plan.save', emergency: 'plan.reserve', income: 'plan.save' },
};
/** The same of a page. */
const formOfPage: Readonly<Record<string, string>> = {
  ...{ aghsat: 'loan.next', chek: 'cheque.when', calendar: 'due.list', recurring: 'due.fixed', dong: 'owed.all' },
  ...{ hesab_banki: 'balance.one', daraei: 'assets.all', price_board: 'price.now', hadaf: 'goal.when' },
  ...{ budget: 'budgets.all', report: 'month.review', home: 'plan.health', transaction: 'spent.top' },
};

/** "چی کار کنم؟", "این را برایم تحلیل کن": the advice that stands there, else the figures behind it. */
const advise: Tell = (asked) => {
  const { basis, page, story } = asked;
  const advice = suggestionAbout(basis, page.label, story?.code);
  const code = advice?.code ?? story?.code ?? '';
  const form = formOfStory[code.split('.')[0]!] ?? formOfPage[page.scope] ?? 'plan.health';
  if (!advice) return asked.answerAs(form);
  const { reason, step, links } = advice;
  // Where nothing helps at once, the figures behind it show where to begin.
  const rest = step ? { text: step } : asked.answerAs(form);
  return { ...rest, text: `${reason}\n\n${rest.text}`, links };
};

export const lineOf = ({ basis }: Asked, { name, rials, day }: Row): string =>
  [name, rials !== undefined && basis.money.ofRials(rials), day && dayOf(basis, day)]
    .filter(Boolean)
    .join(basis.t('، ', ', ', '، '));

const mostRows = 12;

/** All of which the last answer spoke: "tell me more", and "really?" */
const more: Tell = (asked) => {
  const { t, money } = asked.basis;
  const { rows = [], rials = 0 } = asked.last?.facts ?? {};
  const yes =
    asked.form === 'it.sure' ? t('بله، همین ثبت شده: ', 'Yes, that is recorded: ', 'نعم، هذا هو المسجل: ') : '';
  const lines = listed(rows.slice(0, mostRows).map((row) => lineOf(asked, row)));
  if (rows.length === 0 && !yes) return { text: t('همین را می‌دانم.', 'That is all I know of it.', 'هذا كل ما أعرفه.') };
  const text =
    yes && rows.length !== 1 ? [`${yes}${money.ofRials(Math.abs(rials))}`, lines].join('\n\n').trim() : yes + lines;
  return { text, facts: asked.last!.facts, isReckoned: true };
};

/** "باشه ثبتش کن" */
const agreed: Tell = ({ basis: { t }, last }) => ({
  text:
    last && /^[td]\./.test(last.form)
      ? t('روی خودِ کارت تأیید کن.', 'Please confirm it on the card itself.', 'أكّده على البطاقة نفسها.')
      : t('خوب است. سؤال دیگری داری؟', 'Good. Anything else?', 'حسنًا. هل لديك سؤال آخر؟'),
  facts: {},
});

const declined: Tell = ({ basis: { t }, last }) => ({
  text:
    last && !last.isSaved && last.form.startsWith('t.')
      ? t('باشد، ثبتش نمی‌کنم.', 'All right, I won’t write it down.', 'حسنًا، لن أسجّله.')
      : t('باشد، چیزی را عوض نکردم.', 'All right, I changed nothing.', 'حسنًا، لم أغيّر شيئًا.'),
  facts: {},
});

const row = (forms: string, tell: Tell, label: TextTriple, other: Partial<FormRow> = {}) =>
  formRows(forms, { tell, label, key: 'explain', uses: [], source: 'explain_feature', ...other });

const ofBooks = { key: 'more', source: 'find_transactions' } as const;

export const restForms = {
  ...row('help', help, ['راهنمای برنامه', 'Help with the app', 'المساعدة في التطبيق']),
  ...row('talk world other', small, ['چیز دیگری', 'Something else', 'شيء آخر']),
  ...row('page.about', about, ['این صفحه برای چیست', 'What this page is for', 'ما فائدة هذه الصفحة']),
  ...row('page.advice', advise, ['چه کار کنم', 'What to do', 'ماذا أفعل'], { key: 'what_now', uses: ['what'] }),
  ...row('yes', agreed, ['بله', 'Yes', 'نعم'], { key: 'more' }),
  ...row('no', declined, ['نه', 'No', 'لا'], { key: 'more' }),
  ...row('more it.sure', more, ['جزئیات بیشتر', 'More detail', 'تفاصيل أكثر'], ofBooks),
};

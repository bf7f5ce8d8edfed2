// What is no question about figures: the app itself, and what the person wants remembered.
import { sectionPurposes } from '../purposes.ts';
import { type Answer, type Question, tool } from '../tool.ts';
import { dueTools } from './dues.ts';
import { moneyTools } from './money.ts';
import { outlookTools } from './outlook.ts';

/** What the page is for from which the question came. */
function explain({ basis, scope }: Question): Answer | undefined {
  const purpose = sectionPurposes[scope];
  return (
    purpose && { text: basis.t(...purpose.text), links: [{ title: basis.t(...purpose.title), route: purpose.route }] }
  );
}

const remembering =
  /^(?:.*?)(?:یادت باشه|یادت باشد|یادت بمونه|به خاطر بسپار|remember that|remember|تذكر أن|تذكر)[\s:،,]*(?:که\s+)?/iu;

function remember({ basis, text }: Question): Answer | undefined {
  const note = text.replace(remembering, '').trim();
  if (note.length < 3 || note === text.trim()) return;
  return {
    note: note.slice(0, 300),
    text: basis.t(
      'یادم می‌ماند. هر وقت خواستی از «چیزهایی که یادم هست» پاکش کن.',
      'I’ll remember that. You can delete it any time under “What I remember”.',
      'سأتذكر ذلك. يمكنك حذفه متى شئت من «ما أتذكره».',
    ),
  };
}

const categories = ({ basis: { t } }: Question): Answer => ({
  text: t(
    'دسته را خودت در صفحه‌ی دسته‌ها بساز؛ نام، آیکون و جایش را آنجا انتخاب می‌کنی.',
    'Create the category on the page of categories, where you choose its name, icon and place.',
    'أنشئ الفئة في صفحة الفئات، حيث تختار اسمها وأيقونتها ومكانها.',
  ),
  links: [{ title: t('دسته‌ها', 'Categories', 'الفئات'), route: '/app/categories' }],
});

/** "Analyse this for me": of a page, whatever tells most about its subject. */
const aboutScope: Readonly<Record<string, (question: Question) => Answer | undefined>> = {
  aghsat: dueTools.list_installments.answer,
  chek: dueTools.list_cheques.answer,
  calendar: dueTools.list_upcoming_dues.answer,
  recurring: dueTools.list_recurring.answer,
  dong: dueTools.list_dong_balances.answer,
  hesab_banki: moneyTools.list_accounts.answer,
  daraei: moneyTools.list_assets.answer,
  price_board: moneyTools.get_market_prices.answer,
  hadaf: outlookTools.analyze_goal_eta.answer,
  budget: outlookTools.analyze_budget_health.answer,
  report: outlookTools.get_month_report.answer,
  home: outlookTools.get_financial_health.answer,
};

const analyse = (question: Question): Answer | undefined =>
  (aboutScope[question.scope] ?? outlookTools.get_financial_health.answer)({ ...question, args: {}, words: [] });

const guide = ['راهنمای برنامه', 'app guide', 'دليل التطبيق'] as const;

export const talkTools = {
  /** Goes back to the last answer; only the conversation knows which. */
  explain_more: tool(['داده‌ها', 'your data', 'بياناتك'], [], () => undefined),
  explain_feature: tool(guide, ['explain_feature'], explain),
  create_category: tool(['دسته‌ها', 'categories', 'الفئات'], ['list_categories'], categories, {
    names: ['category'],
    takes: 'words',
  }),
  remember_fact: tool(['یادداشت', 'a note', 'ملاحظة'], ['remember_fact'], remember, {
    names: ['category', 'account', 'plan', 'goal', 'person', 'asset'],
    takes: 'sentence',
  }),
  analyze_subject: tool(['داده‌ها', 'your data', 'بياناتك'], ['get_financial_health'], analyse, {
    names: ['account', 'plan', 'goal', 'category'],
    takes: 'words',
  }),
};

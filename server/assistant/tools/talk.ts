// What is no question about figures: the app itself, and what the person wants remembered.
import { memberOf, textOf } from '#core/model/json.ts';
import type { TextTriple } from '#core/model/language.ts';
import { words } from '#core/model/words.ts';
import { purposeOf } from '../guide.ts';
import type { Question } from '../question.ts';
import { suggestionAbout } from '../suggestions.ts';
import { type Answer, tool } from '../tool.ts';
import { assetTools } from './assets.ts';
import { budgetTools } from './budgets.ts';
import { debtTools } from './debts.ts';
import { promised } from './deeds/promises.ts';
import { dueTools } from './dues.ts';
import { goalTools } from './goals.ts';
import { monthTools } from './months.ts';
import { outlookTools } from './outlook.ts';
import { pageTools } from './pages.ts';
import { savingTools } from './saving.ts';

/**
 * The lazy start swallows whatever stands before the first trigger phrase, so lead-in and phrase
 * go together: "Please remember that: rent is due" leaves "rent is due". "remember that" has to
 * stand before "remember" among the alternatives, or "that" would stay in the note. The tail also
 * takes spaces, colons, commas and a following "که". A dot does not cross a line break, so a
 * phrase on a later line is not found.
 */
const remembering =
  /^(?:.*?)(?:یادت باشه|یادت باشد|یادت بمونه|به خاطر بسپار|remember that|remember|تذكر أن|تذكر)[\s:،,]*(?:که\s+)?/iu;

/**
 * A promise with a day to it wins over a plain note, so the promise check has to run before the
 * text is cut.
 */
function remember(question: Question): Answer | undefined {
  // "قراره تا آخر دی بریزن، یادت باشه پیگیری کنم" is for a day.
  const awaited = promised(question);
  if (awaited) return awaited;
  const { basis, text } = question;
  const note = text.replace(remembering, '').trim();
  // Where the pattern found nothing, the text comes through unchanged and there is nothing to
  // remember. A bare "remember" leaves less than three characters and is turned down too.
  if (note.length < 3 || note === text.trim()) return;
  // The note travels back inside the answer, at most 300 characters of it; it is not stored here.
  return {
    note: note.slice(0, 300),
    text: basis.t(
      'یادم می‌ماند. هر وقت خواستی از «چیزهایی که یادم هست» پاکش کن.',
      'I’ll remember that. You can delete it any time under “What I remember”.',
      'سأتذكر ذلك. يمكنك حذفه متى شئت من «ما أتذكره».',
    ),
  };
}

/**
 * Both texts are triples in the order Persian, English, Arabic, because they are spread straight
 * into the translating function.
 */
interface Place {
  readonly route: string;
  readonly title: TextTriple;
  readonly text: TextTriple;
}

/** What is recorded with more than a sentence says. */
const places: Readonly<Record<string, Place>> = {
  alert: {
    route: '/app/hoshdar',
    title: ['هشدارها', 'Alerts', 'التنبيهات'],
    text: [
      'هشدارِ قیمت و خرج را در صفحه‌ی هشدارها بگذار؛ وقتی به آن مبلغ برسد خبرت می‌کنم.',
      'Set an alert for a price or for spending on the page of alerts. I tell you once it gets there.',
      'ضع تنبيه السعر أو الإنفاق في صفحة التنبيهات، وأخبرك حين يبلغ ذلك المبلغ.',
    ],
  },
  category: {
    route: '/app/categories',
    title: words.categories,
    text: [
      'دسته را خودت در صفحه‌ی دسته‌ها بساز؛ نام، آیکن و جایش را آنجا انتخاب می‌کنی.',
      'Create the category on the page of categories, where you choose its name, icon and place.',
      'أنشئ الفئة في صفحة الفئات، حيث تختار اسمها وأيقونتها ومكانها.',
    ],
  },
};

/**
 * The page argument has to be a key of the table above; with anything else there is no answer at
 * all, not a general one.
 */
function leadTo({ basis: { t }, args }: Question): Answer | undefined {
  const place = memberOf<Place>(places, textOf(args.page));
  return place && { text: t(...place.text), links: [{ title: t(...place.title), route: place.route }] };
}

/**
 * The tables below hold the bare answer functions of other tools, so one subject can be told by
 * calling another tool's function with a question.
 */
type Tell = (question: Question) => Answer | undefined;
const { cut_spending: cutDown, analyze_savings_capacity: capacity, use_extra_money: extra } = savingTools;

/** What to look at after a story or a notification, by the first word of its code. */
const aboutStory: Readonly<Record<string, Tell>> = {
  cash: outlookTools.analyze_cashflow_forecast.answer,
  due: dueTools.list_upcoming_dues.answer,
  reminder: dueTools.list_upcoming_dues.answer,
  recurring: debtTools.list_recurring.answer,
  debt: dueTools.list_installments.answer,
  aghsat: dueTools.list_installments.answer,
  chek: dueTools.list_cheques.answer,
  cheque: dueTools.list_cheques.answer,
  budget: budgetTools.analyze_budget_health.answer,
  goal: goalTools.analyze_goal_eta.answer,
  hadaf: goalTools.analyze_goal_eta.answer,
  plan: outlookTools.get_month_plan.answer,
  assets: assetTools.list_assets.answer,
  spend: cutDown.answer,
  habit: cutDown.answer,
  savings: capacity.answer,
  emergency: capacity.answer,
  income: extra.answer,
};

/** "Analyse this for me": of a page, whatever tells most about its subject. */
const aboutScope: Readonly<Record<string, Tell>> = {
  aghsat: dueTools.list_installments.answer,
  chek: pageTools.chek,
  calendar: dueTools.list_upcoming_dues.answer,
  recurring: debtTools.list_recurring.answer,
  dong: debtTools.list_dong_balances.answer,
  hesab_banki: pageTools.hesab_banki,
  daraei: assetTools.list_assets.answer,
  price_board: assetTools.get_market_prices.answer,
  hadaf: goalTools.analyze_goal_eta.answer,
  budget: budgetTools.analyze_budget_health.answer,
  report: monthTools.get_month_report.answer,
  home: outlookTools.get_financial_health.answer,
};

/**
 * A period that has already ended, even one ending at this very moment, gets no answer here.
 * Otherwise the advice and the story settle the subject, the tables pick who tells of it, and the
 * advice's reason is put before what is told.
 */
function analyse(question: Question): Answer | undefined {
  const { basis, label, story } = question;
  // What to do next week is said of today's books; how last month was, is not.
  if (question.period && +question.period.to <= basis.now) return;
  // The code of the advice goes before that of the story, since the figures should belong to the
  // reason given with them.
  const advice = suggestionAbout(basis, label, story?.code);
  const code = advice?.code ?? story?.code ?? '';
  // Only the part before the first dot counts, so a code like "budget.x" looks up "budget" and
  // leads to the health of the budgets. The story table is asked first; the scope of the page
  // decides when it has no match. Splitting gives at least one part, which is why the assertion
  // holds.
  const tell = memberOf<Tell>(aboutStory, code.split('.')[0]!) ?? memberOf<Tell>(aboutScope, question.scope);
  // Kept as a function so that no figures are worked out when the advice brings its own step. The
  // question is turned to today first, and financial health stands in where neither table matched.
  const answer = () => (tell ?? outlookTools.get_financial_health.answer)(question.ofToday());
  if (!advice) return answer();
  const { reason, step, links } = advice;
  // Where nothing helps at once, the figures behind it show where to begin.
  const rest = step ? { text: step } : answer();
  // The spread has to come first: the text is then replaced by reason and text together, and the
  // links by those of the advice, even where the figures had links of their own. If there are no
  // figures, the filter leaves the reason standing alone.
  return { ...rest, text: [reason, rest?.text].filter(Boolean).join('\n\n'), links };
}

/**
 * Shared by the two tools below that speak of the app and not of the person's data.
 */
const guide = ['راهنمای برنامه', 'app guide', 'دليل التطبيق'] as const;

export const talkTools = {
  /** Goes back to the last answer; only the conversation knows which. */
  explain_more: tool(['داده‌ها', 'your data', 'بياناتك'], [], () => undefined),
  explain_feature: tool(guide, ['explain_feature'], ({ basis, scope }) => purposeOf(scope, basis.t)),
  lead_to_page: tool(guide, ['explain_feature'], leadTo),
  remember_fact: tool(['یادداشت', 'a note', 'ملاحظة'], ['remember_fact'], remember),
  analyze_subject: tool(['داده‌ها', 'your data', 'بياناتك'], ['get_financial_health'], analyse),
};

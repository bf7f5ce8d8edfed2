// The one or two things that stand out in this month, as stories of home.
import { atom, type Getter } from 'jotai';
import type { VarnuStoryTone } from '#core/model/enums.ts';
import { formatPercent } from '#core/model/format.ts';
import { formatJalaliDayMonth, jalaliToDate, toJalali } from '#core/model/jalali.ts';
import type { Texts } from '#core/model/language.ts';
import type { HomeStory, StoryAction, StoryQuestion } from '#core/model/story.ts';
import { type Counsel, withCounsel } from '#core/model/story-slides.ts';
import type { Wording } from '#core/model/wording.ts';
import { textsProvider } from '#core/state/language.ts';
import { todayProvider } from '#core/state/today.ts';
import { suggestedBudgetLinkProvider } from '#features/budgets/index.ts';
import { amountInRialsProvider, type Day } from '#features/transactions/index.ts';
import type { JudgedFigures } from '../logic/judged-figures.ts';
import { momentRows, momentText } from '../logic/moment-texts.ts';
import { type Moment, momentsOf } from '../logic/moments.ts';
import { reportAction } from '../logic/story-link.ts';
import { daysOfMonth, filterOf } from '../views/open-transactions.ts';
import { periodFiguresOf, wordingProvider } from './figures.ts';
import { deficitCounsel, spendUpCounsel } from './moment-counsel.ts';
import { recentlyToldProvider } from './transactions.ts';

/**
 * Counted after the rhythm moments have been taken out.
 */
const mostStories = 2;

/**
 * Kinds that are not listed, such as `spendUp` and `bigDay`, become 'neutral' where the story is
 * built.
 */
const tones: Readonly<Partial<Record<Moment['kind'], VarnuStoryTone>>> = {
  savingsRate: 'success',
  spendDown: 'success',
  deficit: 'warning',
};

/** The category that a moment is about; of a dearer month the one that made it so. */
function categoryOf(get: Getter, moment: Moment): string | null {
  if (moment.kind === 'concentration') return moment.categoryId;
  if (moment.kind !== 'spendUp') return null;
  // A `spendUp` moment carries no category that is used here, so it comes from the spike in the
  // figures of three months. Without those figures or a spike the result is null, and the story
  // then links to the report, asks a general question and gets neither counsel nor tags. The other
  // kinds return earlier and so do not depend on these figures.
  return get(periodFiguresOf({ kind: 'last3', offset: 0 }))?.says.spike?.categoryId ?? null;
}

/**
 * The link's label and the question both use this, so they name the day in the same words.
 */
const dayText = ({ year, month, day }: Day, { language }: Wording) =>
  formatJalaliDayMonth(jalaliToDate(year, month, day), language);

/**
 * Leads to one of three places: the transactions of a single day, those of a category in this
 * month, or the month's report when there is no category to filter by.
 */
function actionOf(get: Getter, moment: Moment, categoryId: string | null, wording: Wording): StoryAction {
  const t = get(textsProvider);
  const list = { kind: '/app/transactions' };
  // This has to come before the check for a category. A `bigDay` moment has none, so it would
  // otherwise end up at the report. The same date as start and end narrows the list to that one
  // day.
  if (moment.kind === 'bigDay') {
    const { date } = moment;
    const day = dayText(date, wording);
    return {
      ...list,
      payload: filterOf(get, { days: { start: date, end: date }, metric: 'expense' }),
      label: t(`تراکنش‌های ${day}`, `Transactions on ${day}`, `معاملات ${day}`),
    };
  }
  // Reached with null by `deficit`, `savingsRate` and `spendDown`, and by a `spendUp` whose spike
  // is unknown.
  if (!categoryId) return reportAction(t, 'month');
  const name = wording.categoryName(categoryId);
  const days = daysOfMonth(toJalali(get(todayProvider)));
  return {
    ...list,
    payload: filterOf(get, { days, metric: 'expense', keys: [categoryId] }),
    label: t(`تراکنش‌های ${name}`, `${name} transactions`, `معاملات ${name}`),
  };
}

function questionOf(t: Texts, moment: Moment, categoryId: string | null, wording: Wording): StoryQuestion {
  // The subject id goes along only with the category topic; without a category the question is
  // about the report as a whole.
  const about = categoryId ? { topic: 'category', subjectId: categoryId } : { topic: 'report' };
  // Stays null without a category, which the default branch below uses to choose the general
  // question.
  const name = categoryId && wording.categoryName(categoryId);
  switch (moment.kind) {
    case 'deficit':
      return {
        ...about,
        text: t(
          'این ماه خرجم از درآمدم بیشتر شد؛ از کجا شروع کنم؟',
          'This month I spent more than I earned; where do I start?',
          'هذا الشهر أنفقت أكثر من دخلي؛ من أين أبدأ؟',
        ),
      };
    case 'bigDay': {
      const day = dayText(moment.date, wording);
      return { ...about, text: t(`${day} چقدر خرج کردم؟`, `How much did I spend on ${day}?`, `كم أنفقت في ${day}؟`) };
    }
    case 'savingsRate':
    case 'spendDown':
      return {
        ...about,
        text: t('این ماه چقدر پس‌انداز کردم؟', 'How much did I save this month?', 'كم ادخرت هذا الشهر؟'),
      };
    // `concentration` and `spendUp` arrive here. With a name, `spendUp` adds that it is more than
    // usual and `concentration` asks plainly; a `spendUp` without a known spike has no name and
    // asks where most was spent.
    default:
      if (!name) {
        return {
          ...about,
          text: t('این ماه کجا بیشتر خرج کردم؟', 'Where did I spend the most this month?', 'أين أنفقت أكثر هذا الشهر؟'),
        };
      }
      return {
        ...about,
        text:
          moment.kind === 'spendUp'
            ? t(
                `این ماه برای ${name} چقدر خرج کردم؟ بیشتر از معمول شده`,
                `How much did I spend on ${name} this month? It’s more than usual`,
                `كم أنفقت على ${name} هذا الشهر؟ إنه أكثر من المعتاد`,
              )
            : t(
                `این ماه برای ${name} چقدر خرج کردم؟`,
                `How much did I spend on ${name} this month?`,
                `كم أنفقت على ${name} هذا الشهر؟`,
              ),
      };
  }
}

/**
 * Everything is optional, because the result is spread into the story: a key that is left out
 * simply stays unset there.
 */
type Extras = Partial<Pick<HomeStory, 'heading' | 'figure' | 'caption' | 'progress' | 'trend' | 'badge' | 'groupId'>>;

/** What stands beside the sentence. */
function extrasOf(t: Texts, moment: Moment, { language, amount, categoryName }: Wording): Extras {
  // Moments hold shares as fractions, so 0.25 goes to `formatPercent` as 25, while `progress`
  // below receives the 0.25 itself.
  const percent = (share: number) => formatPercent(share * 100, language);
  const spending = {
    heading: t('خرجِ این ماه', 'This month’s spending', 'إنفاق هذا الشهر'),
    caption: t('از ماه قبل', 'vs last month', 'مقارنة بالشهر الماضي'),
  };
  // `as const` keeps the literal types, so that `groupId` and `badge` are not widened to plain
  // strings when they are spread.
  const win = { badge: '👏', groupId: 'karnameh' } as const;
  // There is no default on purpose of the type check: under strict null checks a new kind of
  // moment does not compile until it has a case here.
  switch (moment.kind) {
    case 'savingsRate':
      return {
        ...win,
        figure: percent(moment.share),
        progress: moment.share,
        heading: t('پس‌اندازِ این ماه', 'Saved this month', 'ادخار هذا الشهر'),
      };
    case 'spendDown':
      return { ...spending, ...win, figure: percent(moment.change), trend: 'down' };
    case 'spendUp':
      return { ...spending, figure: percent(moment.change), trend: 'up' };
    case 'concentration':
      return { heading: categoryName(moment.categoryId), figure: percent(moment.share), progress: moment.share };
    // The dearest day needs no caption. For another day the caption says that dues are not
    // counted, so its figure is not taken for the day's whole spending.
    case 'bigDay':
      return {
        figure: amount(moment.amount),
        ...(moment.isDearest
          ? { heading: t('پرخرج‌ترین روز', 'Biggest spending day', 'أكثر يوم إنفاقًا') }
          : {
              heading: t('یک روزِ پرخرج', 'A costly day', 'يوم كثير الإنفاق'),
              caption: t('بدون سررسیدها', 'without dues', 'دون الاستحقاقات'),
            }),
      };
    case 'deficit':
      return { figure: amount(moment.gap) };
    // `momentStoriesProvider` removes this kind beforehand; the case is needed to keep the switch
    // complete.
    case 'rhythm':
      return {};
  }
}

/** The reports point to advice further down their page. */
function sentenceOf(t: Texts, moment: Moment, figures: JudgedFigures, wording: Wording): string {
  // A deficit is worded here, with the same gap that `extrasOf` shows as its figure; the other
  // kinds take the body that `momentText` writes.
  if (moment.kind !== 'deficit') return momentText(moment, figures, wording).body;
  const gap = wording.amount(moment.gap);
  return t(
    `این ماه ${gap} بیشتر از درآمدت خرج شد`,
    `${gap} more was spent than earned this month`,
    `أُنفق هذا الشهر ${gap} أكثر من الدخل`,
  );
}

function counselOf(get: Getter, moment: Moment, categoryId: string | null): Counsel | undefined {
  // Both counsels may come back undefined when their data is missing, which the provider treats
  // like a kind that has no counsel. A dearer month without a known category cannot be explained
  // and gets none.
  if (moment.kind === 'deficit') return deficitCounsel(get);
  return moment.kind === 'spendUp' && categoryId ? spendUpCounsel(get, categoryId) : undefined;
}

/**
 * Takes the month's figures, picks the moments worth telling, finds the category of each, and
 * builds sentence, figure, facts, link and question around it. Counsel is added last, since
 * `withCounsel` works on the finished story.
 */
export const momentStoriesProvider = atom((get): readonly HomeStory[] => {
  const figures = get(periodFiguresOf({ kind: 'month', offset: 0 }));
  if (!figures) return [];
  const [t, wording] = [get(textsProvider), get(wordingProvider)];
  const { year, month } = toJalali(get(todayProvider));
  // Part of the story's id, so a moment keeps its id through a month and gets a new one in the
  // next: month 5 of 1403 gives `moment.deficit:1403-5`.
  const ref = `${year}-${month}`;
  // The filter comes before the cut, or a rhythm moment would take up a place: rhythm, deficit and
  // bigDay leave deficit and bigDay. The order from `momentsOf` is kept, and the first one left is
  // marked important.
  const told = momentsOf(figures)
    .filter(({ kind }) => kind !== 'rhythm')
    .slice(0, mostStories);
  return told.map((moment, index): HomeStory => {
    const topic = `moment.${moment.kind}`;
    const categoryId = categoryOf(get, moment);
    // Where the condition for the tags fails, null or false is spread, which adds no key.
    const story: HomeStory = {
      id: `${topic}:${ref}`,
      kind: 'insight',
      topic,
      ref,
      priority: moment.score,
      important: index === 0,
      tone: tones[moment.kind] ?? 'neutral',
      kicker: t('این ماه', 'This month', 'هذا الشهر'),
      title: sentenceOf(t, moment, figures, wording),
      ...extrasOf(t, moment, wording),
      facts: momentRows(moment, figures, get(recentlyToldProvider) ?? [], get(amountInRialsProvider), wording),
      action: actionOf(get, moment, categoryId, wording),
      question: questionOf(t, moment, categoryId, wording),
      // Articles about it are worth reading now.
      ...(moment.kind === 'spendUp' && categoryId && { tags: [wording.categoryName(categoryId)] }),
    };
    const counsel = counselOf(get, moment, categoryId);
    const { language, amount } = wording;
    // The budget link is read only when there is counsel to put it in.
    return counsel
      ? withCounsel(story, counsel, { language, amount, budgetLink: get(suggestedBudgetLinkProvider) })
      : story;
  });
});

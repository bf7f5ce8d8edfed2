// The installments of this month as a story of home: they are covered, soon over, or an account is short.
import { atom, type Getter } from 'jotai';
import { dayNumber } from '#core/model/day-number.ts';
import type { Explanation } from '#core/model/explanation.ts';
import { type AccountShortfall, shortfallName } from '#core/model/installments/account-shortfalls.ts';
import { isoDateText, toJalali } from '#core/model/jalali.ts';
import type { HomeStory } from '#core/model/story.ts';
import { storyOfFigure } from '#core/model/story-of-figure.ts';
import { reasonsIn, withCounsel } from '#core/model/story-slides.ts';
import { categoryCostsProvider } from '#core/money/category-costs.ts';
import { moneyProvider } from '#core/money/index.ts';
import { steadyPortfolioProvider } from '#core/money/portfolio.ts';
import type { StorySource } from '#core/navigation/index.ts';
import { localeControllerProvider, textsProvider } from '#core/state/language.ts';
import { todayProvider } from '#core/state/today.ts';
import { bankAccountsProvider } from '#features/accounts/index.ts';
import { suggestedBudgetLinkProvider } from '#features/budgets/index.ts';
import { categoriesByIdProvider } from '#features/categories/index.ts';
import { waysToCover } from '../logic/cover-gap.ts';
import { accountShortfallsProvider, spareOfAccountsProvider } from './figures.ts';
import { outlookExplanation } from './outlook.ts';

/**
 * Yields at most one story from the explanation of the coming installments. A shortfall wins and
 * becomes an alert with ways to cover it; without one, an explanation whose tone is 'ok' becomes a
 * calm story, and otherwise the list is empty. Both kinds start from storyOfFigure and share the
 * link to the installments page, and the alert then passes through withCounsel for its reasons and
 * steps. All figures are read through get, so the story follows changes of day, language and
 * balances.
 */
export const installmentStories: StorySource = {
  place: 'installments',
  stories: atom((get): readonly HomeStory[] => {
    const explanation = outlookExplanation(get);
    // The same first shortfall that outlookExplanation puts into the explanation, so the text and
    // the figures of the alert concern one account. Choosing another one here would make them
    // disagree.
    const [shortfall] = get(accountShortfallsProvider);
    if (explanation && shortfall) return [shortfallStory(get, explanation, shortfall)];
    return explanation?.tone === 'ok' ? [calmStory(get, explanation)] : [];
  }),
};

const goThere = (get: Getter) => ({
  label: get(textsProvider)('برو به اقساط', 'Go to installments', 'اذهب إلى الأقساط'),
  kind: '/app/aghsat',
});

function calmStory(get: Getter, explanation: Explanation): HomeStory {
  const t = get(textsProvider);
  const { year, month } = toJalali(get(todayProvider));
  // Year and month alone name the calm story, so its ref stays the same through one Jalali month,
  // such as 1403-5, and changes with the next.
  const time = `${year}-${month}`;
  const common = { explanation, time, ref: time, priority: 30, action: goThere(get), says: [] };
  // The emoji chosen by explainInstallments is the switch between the two stories: '🎉' gives the
  // one about being free of installments, any other the one about this month. Changing that emoji
  // there without changing it here would turn the first into the second.
  return explanation.emoji === '🎉'
    ? storyOfFigure({
        ...common,
        topic: 'aghsat.freedom',
        groupId: 'karnameh',
        kicker: t('کارنامه', 'Win', 'إنجاز'),
        question: {
          text: t('کی از قسط‌هام آزاد می‌شم؟', 'When will I be free of my installments?', 'متى سأتحرر من أقساطي؟'),
          topic: 'aghsat',
        },
      })
    : storyOfFigure({
        ...common,
        topic: 'aghsat.month',
        groupId: 'due',
        kicker: t('سررسید', 'Due', 'الاستحقاق'),
        question: {
          text: t(
            'این ماه چقدر قسط دارم؟',
            'How much in installments do I have this month?',
            'كم لدي من الأقساط هذا الشهر؟',
          ),
          topic: 'aghsat',
        },
      });
}

/**
 * Builds the figure story first and then wraps it, since the counsel is added to a finished story.
 * Amounts stay numbers in rials for comparing and become text only through the local amount
 * helper.
 */
function shortfallStory(get: Getter, explanation: Explanation, shortfall: AccountShortfall): HomeStory {
  const [t, today] = [get(textsProvider), get(todayProvider)];
  const money = get(moneyProvider);
  const amount = (rials: number) => money.ofRials(rials, { compact: true });
  const { accountId, balance, missing, total, shortOn: dueAt } = shortfall;
  const accounts = get(bankAccountsProvider);
  const name = accounts.find(({ id }) => id === accountId)?.name ?? '';
  // The order of the three must match on both sides. The cast is needed because map forgets that
  // the array has exactly three entries.
  const [totalText, balanceText, missingText] = [total, balance, missing].map(amount) as [string, string, string];
  // Whole days between the two dates: due on the 12th with today the 10th gives 2. Today or
  // earlier gives less than 1, which picks the wording for today in the plan below.
  const daysLeft = dayNumber(dueAt) - dayNumber(today);
  const categories = get(categoriesByIdProvider);
  // With || the fallback serves both an id that is not found and a category without a name; ??
  // would miss the second.
  const nameOf = (id: string | null) => categories.get(id ?? '')?.name || t('بدون دسته', 'No category', 'بدون فئة');
  const costs = get(categoryCostsProvider);
  // What an account pays itself this week is already taken off: a balance of 500 with 200 due
  // offers 300 towards the gap.
  const spare = get(spareOfAccountsProvider);
  // Account and due day together name the alert. A changed amount keeps the ref, while a shortfall
  // that moves to another day gets a new one.
  const ref = `${accountId}:${isoDateText(dueAt)}`;
  const story = storyOfFigure({
    explanation,
    says: [total, balance],
    topic: 'aghsat.shortfall',
    ref,
    time: ref,
    groupId: 'alert',
    // Before all that say less about this account.
    priority: 99,
    important: true,
    dedupeKey: shortfallName(accountId),
    dueAt,
    series: [total, balance],
    seriesLabels: [totalText, balanceText, missingText],
    kicker: t('پول نقد', 'Cash', 'النقد'),
    action: goThere(get),
    question: {
      text: t(
        `برای قسط‌ها ${missingText} کم دارم؛ با پرداخت اقساط چقدر برام می‌مونه؟`,
        `I’m ${missingText} short for installments; how much will I have left after paying them?`,
        `ينقصني ${missingText} للأقساط؛ كم سيتبقى لي بعد سدادها؟`,
      ),
      topic: 'aghsat',
      ...(name && { label: name }),
    },
  });
  // The reasons are at most three optional costs with spending this month, taken in the order that
  // costs already has, as nothing is sorted here. The steps leave out the short account, which
  // cannot cover its own gap, and count an account without a known spare amount as 0.
  return withCounsel(
    { ...story, kind: 'alert' },
    {
      why: {
        text: t(
          `موجودیِ ${name} ${balanceText} است، سررسیدها تا هفته‌ی آینده ${totalText}`,
          `${name} holds ${balanceText}; what is due by next week comes to ${totalText}`,
          `رصيد ${name} ${balanceText}، والمستحقات حتى الأسبوع القادم ${totalText}`,
        ),
        heading: t(
          'بیشترین خرج‌های دلخواهِ این ماه',
          'Your biggest optional spending this month',
          'أكبر مصاريفك الاختيارية هذا الشهر',
        ),
        compared: [
          { label: t('سررسید', 'Due', 'المستحق'), rials: total },
          { label: t('موجودی', 'Balance', 'الرصيد'), rials: balance },
        ],
        reasons: reasonsIn(costs.filter(({ isWant, thisMonth }) => isWant && thisMonth > 0).slice(0, 3), nameOf),
      },
      plan: {
        text:
          daysLeft < 1
            ? t(
                `همین امروز ${missingText} لازم داری؛ از این راه‌ها جورش کن`,
                `You need ${missingText} today — here’s how to cover it`,
                `تحتاج ${missingText} اليوم؛ إليك طرق تغطيتها`,
              )
            : t(
                `تا ${daysLeft} روزِ دیگه ${missingText} لازم داری؛ از این راه‌ها جورش کن`,
                `You need ${missingText} within ${daysLeft === 1 ? '1 day' : `${daysLeft} days`} — here’s how to cover it`,
                `تحتاج ${missingText} خلال ${daysLeft} أيام؛ إليك طرق تغطيتها`,
              ),
        steps: waysToCover({
          missing,
          daysLeft,
          costs,
          nameOf,
          dayOfMonth: toJalali(today).day,
          spare: accounts
            .filter(({ id }) => id !== accountId)
            .map(({ id, name: other }) => ({ id, name: other, rials: spare.get(id) ?? 0 })),
          assets: get(steadyPortfolioProvider)?.value ?? 0,
        }),
      },
    },
    { language: get(localeControllerProvider), amount, budgetLink: get(suggestedBudgetLinkProvider) },
  );
}

// Savings goals: what the household saves for, how far it is, and when it will be there.
import { atom } from 'jotai';
import { paydayProvider, toldIncomeProvider } from '#core/live/facts.ts';
import { docOf } from '#core/model/json.ts';
import type { Hadaf } from '#core/model/records/hadaf.ts';
import { type CarryOut, type Feature, type HomeCard, openFirstOf } from '#core/navigation/index.ts';
import { paydayDrafts, roundupDraft } from './logic/deposit-drafts.ts';
import { goalDuesProvider } from './store/dues.ts';
import { goalsWithoutPlanProvider } from './store/plans.ts';
import { goalStories } from './store/stories.ts';
import { depositStep, explanationOfCard, hasNoGoals } from './views/home/home-card-facts.ts';
import { editDeposit, openDepositDraft, openGoalForm, openGoalPlan } from './views/open.tsx';

/**
 * The card, its glance and its settings are imported when they are first asked for. What decides
 * whether it is empty and how it is explained comes from a static import, so these answers need no
 * loading. Only the small size has settings.
 */
const homeCard: HomeCard = {
  key: 'hadaf',
  title: ['هدف‌ها', 'Goals', 'الأهداف'],
  about: ['چقدر تا هدفت مانده.', 'How far you are from your goal.', 'كم بقي حتى هدفك.'],
  icon: 'flag',
  sizes: ['small', 'medium', 'large'],
  usualSize: 'medium',
  permission: 'hadaf_menu',
  repeats: true,
  page: '/app/hadaf',
  // The import gives the whole module, so the component is picked out of it by name; renaming that
  // export means changing this line, too.
  view: () => import('./views/home/home-card.tsx').then((module) => module.GoalsHomeCard),
  glance: async () => (await import('./views/home/glance.ts')).goalsGlance,
  askSettings: async (card) => (await import('./views/home/choose-goal.ts')).chooseGoal(card),
  sizesWithSettings: ['small'],
  isEmpty: hasNoGoals,
  explanation: explanationOfCard,
  explanationStep: depositStep,
};

/**
 * A notice is of unknown shape. Its payload stays unknown here, and the draft functions check it
 * field by field.
 */
const payloadOf = (notice: unknown) => docOf(notice).payload;

/** Loaded when the assistant first proposes something. */
const carryOut: CarryOut = async (proposal) => (await import('./store/proposals.ts')).carryOut(proposal);

/**
 * Ties the parts of goals to the places where the app looks for them. Pages are imported on
 * demand, so listing one here does not load its screen. The four proposals share one handler,
 * which gets the whole proposal and has to tell the kinds apart itself. An opener answers false
 * when the notice holds nothing it can open.
 */
export const feature: Feature = {
  pages: {
    hadaf: () => import('./views/list/goals-screen.tsx').then((module) => module.GoalsScreen),
    'hadaf-detail': () => import('./views/detail/goal-screen.tsx').then((module) => module.GoalScreen),
    'hadaf-new': () => import('./views/templates/new-goal-screen.tsx').then((module) => module.NewGoalScreen),
    'shared-goals': () => import('./views/sharing/shared-goals-screen.tsx').then((module) => module.SharedGoalsScreen),
  },
  homeCards: [homeCard],
  stories: [goalStories],
  dues: goalDuesProvider,
  books: atom((get) => ({ payday: get(paydayProvider), toldIncome: get(toldIncomeProvider) })),
  fixes: [
    {
      key: 'hadaf.plan',
      icon: 'event_note',
      title: ['برنامه‌ی ماهانه‌ی هدف‌ها', 'Monthly plan for goals', 'الخطة الشهرية للأهداف'],
      permission: 'hadaf_update',
      ...openFirstOf(goalsWithoutPlanProvider, openGoalPlan),
    },
  ],
  editors: { hadaf: (goal) => openGoalForm({ goal }), 'hadaf-variz': editDeposit },
  openers: {
    'plan.payday_save': (notice) => {
      // The form takes a single deposit, so it opens for exactly one usable draft. Entries without
      // a goal or an amount are dropped before the count: one good entry among three still opens
      // the form, two good ones give false.
      const [draft, ...others] = paydayDrafts(payloadOf(notice));
      return draft && others.length === 0 ? openDepositDraft(draft) : false;
    },
    'plan.roundup': (notice) => {
      // Unlike a payday draft, this one may lack a goal: an amount of 7000 alone still opens the
      // form, with goalId null.
      const draft = roundupDraft(payloadOf(notice));
      return draft ? openDepositDraft(draft) : false;
    },
  },
  proposals: {
    create_savings_goal: carryOut,
    create_goal_contribution: carryOut,
    edit_savings_goal: carryOut,
    delete_savings_goal: carryOut,
  },
  tours: { hadaf: async (start) => (await import('./tour.ts')).goalsTour(start) },
};

export {
  depositsOfGoal,
  goalPaceOf,
  goalsOnceFetched,
  goalsProvider,
  goalValueOf,
  openGoalsProvider,
} from './store/goals.ts';
export { openDepositDraft, openGoalForm } from './views/open.tsx';

/** Keeps a change of a goal on top of what was changed elsewhere since. */
export async function changeGoal(opened: Hadaf, part: Partial<Hadaf>): Promise<Hadaf> {
  // Imported with the first change, after which the loaded module is used again. If the import
  // fails, the caller gets the rejected promise, just as with a failed change.
  const changes = await import('./store/changes.ts');
  return changes.changeGoal(opened, part);
}

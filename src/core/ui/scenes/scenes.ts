// Which scene is in which file. They come a file at a time, when one of them is first shown.
import { loadAllIcons } from '../icons/icon.tsx';
import type { Scene, SceneColors, SceneFacts } from './scene.ts';

/**
 * Gives each name a function that loads the file and picks the scene of that name from it. Nothing
 * is loaded while the table is built. The cast is needed because Object.fromEntries forgets which
 * names were put in.
 */
const from = <Name extends string>(load: () => Promise<Readonly<Record<Name, Scene>>>, names: readonly Name[]) =>
  Object.fromEntries(names.map((name) => [name, async () => (await load())[name]])) as Readonly<
    Record<Name, () => Promise<Scene>>
  >;

/**
 * The import stands inside a function, so it runs only when called. Later calls get the module
 * that is already loaded.
 */
const moods = () => import('./moods.ts');
const goals = () => import('./goals.ts');
const dues = () => import('./dues.ts');
const messages = () => import('./messages.ts');
const savings = () => import('./savings.ts');
const spending = () => import('./spending.ts');
const months = () => import('./months.ts');
const records = () => import('./records.ts');
const debts = () => import('./debts.ts');
const income = () => import('./income.ts');
const rise = () => import('./rise.ts');
const discoveries = () => import('./discoveries.ts');

/**
 * A file may appear in several lines. The names must differ across the whole table, since a later
 * entry would silently replace an earlier one of the same name.
 */
const places = {
  ...from(moods, ['mood', 'medal', 'streak', 'idea']),
  ...from(goals, ['goalReached', 'goalBehind', 'goalRing', 'hadafDue', 'milestone', 'targetJump', 'priceDip']),
  ...from(dues, ['recurringDue', 'overdue', 'covered', 'alarmNote', 'reminderDue', 'installment']),
  ...from(dues, ['cheque', 'building', 'chequeIncoming', 'loanFree', 'recurringSuggest', 'rentHouse']),
  ...from(messages, ['smsInbox', 'unknownSenders', 'digest', 'security']),
  ...from(messages, ['announcement', 'monitorDigest', 'dong', 'hoshdar']),
  ...from(savings, ['savingsJar', 'planSplit', 'safeWallet', 'overflowJar', 'emergencyJar']),
  ...from(savings, ['netWorth', 'spendDown', 'deficit', 'dsrScale']),
  ...from(spending, ['spendUp', 'bigDay', 'concentration', 'assetDonut', 'whereWent', 'natureMix']),
  ...from(spending, ['habitRow', 'yearlyHabit', 'needWant', 'outlier', 'bankFees', 'paydayBurst']),
  ...from(months, ['weekFlow', 'monthClose', 'budgetPace', 'runway', 'cashShort']),
  ...from(records, ['untagged', 'dataGaps', 'wrongAccount', 'categorySuggest', 'c2cUnknown']),
  ...from(records, ['staleAccount', 'duplicateTx', 'balanceDrift']),
  ...from(spending, ['creeping', 'priceVolume', 'weekend', 'dupSubs']),
  ...from(months, ['criticalDay', 'annualUpcoming', 'seasonUpcoming']),
  ...from(debts, ['installmentDetected', 'hiddenApr', 'payoffOrder', 'lastLink', 'chequeClash', 'duesHeat']),
  ...from(income, ['incomeWave', 'windfall', 'realRaise', 'receivables', 'incomeSources']),
  ...from(income, ['meltingCoin', 'buildRate', 'realNetWorth', 'adviceOutcome']),
  ...from(rise, ['rankUp']),
  ...from(discoveries, ['receipt', 'smsToRows', 'sortedChips', 'cards', 'calendarBell', 'chequeBook']),
  ...from(discoveries, ['jar', 'arrowInTarget', 'coins', 'barsPanel', 'book', 'chat']),
  ...from(discoveries, ['bellClock', 'cycle', 'gauge', 'split']),
};

/**
 * The type is read from the table, so a name added there is allowed everywhere at once.
 */
export type SceneName = keyof typeof places;
/**
 * The names come in the order in which the table lists them.
 */
export const sceneNames = Object.keys(places) as readonly SceneName[];

/**
 * Painting is synchronous; all waiting is done in loadScene before a painter is handed out.
 */
export type Painter = (picture: SVGSVGElement, colors: SceneColors, facts: SceneFacts) => void;

/** Gives what paints it. */
export async function loadScene(name: SceneName): Promise<Painter> {
  // The three loads run side by side. The icons give no value that is used here, but they are
  // waited for, so that scenes can draw them at once. If one load fails, the whole promise is
  // rejected.
  const [scene, { Brush }] = await Promise.all([places[name](), import('./brush.ts'), loadAllIcons()]);
  // Each call makes a new brush for its picture and colours, so one painter can serve several
  // pictures or be called again when the colours change.
  return (picture, colors, facts) => scene(new Brush(picture, colors), facts);
}

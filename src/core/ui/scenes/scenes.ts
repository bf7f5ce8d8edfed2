// Which scene is in which file. They come a file at a time, when one of them is first shown.
import { loadAllIcons } from '../icons/icon.tsx';
import type { Scene, SceneColors, SceneFacts } from './scene.ts';

const from = <Name extends string>(load: () => Promise<Readonly<Record<Name, Scene>>>, names: readonly Name[]) =>
  Object.fromEntries(names.map((name) => [name, async () => (await load())[name]])) as Readonly<
    Record<Name, () => Promise<Scene>>
  >;

const places = {
  ...from(() => import('./moods.ts'), ['mood', 'medal', 'streak', 'idea']),
  ...from(
    () => import('./goals.ts'),
    ['goalReached', 'goalBehind', 'goalRing', 'hadafDue', 'milestone', 'targetJump', 'priceDip'],
  ),
  ...from(
    () => import('./dues.ts'),
    [
      ...(['recurringDue', 'overdue', 'covered', 'alarmNote', 'reminderDue', 'installment'] as const),
      ...(['cheque', 'building', 'chequeIncoming', 'loanFree', 'recurringSuggest', 'rentHouse'] as const),
    ],
  ),
  ...from(
    () => import('./messages.ts'),
    [
      ...(['smsInbox', 'unknownSenders', 'digest', 'security'] as const),
      ...(['announcement', 'monitorDigest', 'dong', 'hoshdar'] as const),
    ],
  ),
  ...from(
    () => import('./savings.ts'),
    [
      ...(['savingsJar', 'planSplit', 'safeWallet', 'overflowJar', 'emergencyJar'] as const),
      ...(['netWorth', 'spendDown', 'deficit', 'dsrScale'] as const),
    ],
  ),
  ...from(
    () => import('./spending.ts'),
    [
      ...(['spendUp', 'bigDay', 'concentration', 'assetDonut', 'whereWent', 'natureMix'] as const),
      ...(['habitRow', 'yearlyHabit', 'needWant', 'outlier', 'bankFees', 'paydayBurst'] as const),
    ],
  ),
  ...from(() => import('./months.ts'), ['weekFlow', 'monthClose', 'budgetPace', 'runway', 'cashShort']),
  ...from(() => import('./records.ts'), ['untagged', 'dataGaps', 'wrongAccount', 'categorySuggest', 'c2cUnknown']),
  ...from(() => import('./rise.ts'), ['rankUp']),
  ...from(
    () => import('./discoveries.ts'),
    [
      ...(['receipt', 'smsToRows', 'sortedChips', 'cards', 'calendarBell', 'chequeBook', 'jar'] as const),
      ...(['arrowInTarget', 'coins', 'barsPanel', 'book', 'chat', 'bellClock', 'cycle', 'gauge', 'split'] as const),
    ],
  ),
};

export type SceneName = keyof typeof places;
export const sceneNames = Object.keys(places) as readonly SceneName[];

export type Painter = (picture: SVGSVGElement, colors: SceneColors, facts: SceneFacts) => void;

/** Gives what paints it. */
export async function loadScene(name: SceneName): Promise<Painter> {
  const [scene, { Brush }] = await Promise.all([places[name](), import('./brush.ts'), loadAllIcons()]);
  return (picture, colors, facts) => scene(new Brush(picture, colors), facts);
}

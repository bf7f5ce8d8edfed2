// The settings of a small card on home: which goal it follows.
import type { Doc } from '#core/model/record.ts';
import type { PlacedCard } from '#core/navigation/index.ts';
import { appStore } from '#core/state/app-store.ts';
import { tr } from '#core/state/language.ts';
import { showActionSheet } from '#core/ui/messages/action-sheet.tsx';
import { openGoalsProvider } from '../../store/goals.ts';
import { goalIcon } from '../goal-icons.ts';

export async function chooseGoal({ config }: PlacedCard): Promise<Doc | undefined> {
  // Read straight from the store, since a hook cannot be used outside rendering. The options are
  // the open goals at this moment and do not follow later changes.
  const goals = appStore().get(openGoalsProvider);
  const hadafId = await showActionSheet({
    title: tr('انتخابِ هدف', 'Choose a goal', 'اختيار هدف'),
    message: goals.length === 0 ? tr('هنوز هدفی نداری', 'No goals yet', 'لا توجد أهداف بعد') : undefined,
    options: goals.map(({ id, onvan, icon }) => ({ key: id, label: onvan, icon: goalIcon(icon) })),
    present: config.hadafId,
  });
  // Undefined passes on that nothing was chosen. Otherwise the other settings of the card are
  // copied and `hadafId` is set last, so that it replaces the old one.
  return hadafId === undefined ? undefined : { ...config, hadafId };
}

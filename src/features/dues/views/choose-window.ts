// How far the card on home looks ahead.
import type { Doc } from '#core/model/record.ts';
import type { PlacedCard } from '#core/navigation/index.ts';
import { tr } from '#core/state/language.ts';
import { showActionSheet } from '#core/ui/messages/action-sheet.tsx';
import { windowOf, windows, windowText } from '../logic/home-card.ts';

/**
 * Returns the whole new configuration of the card for the caller to keep; nothing is stored here.
 * Undefined means that nothing was chosen.
 */
export async function chooseWindow(card: PlacedCard): Promise<Doc | undefined> {
  const days = await showActionSheet({
    title: tr('بازه‌ی سررسیدها', 'Due window', 'نطاق الاستحقاق'),
    options: windows.map((window) => ({
      key: String(window),
      label: windowText(tr, window),
      icon: 'date_range',
    })),
    present: String(windowOf(card)),
  });
  // The sheet works with string keys, but `windowOf` compares strictly with numbers: a kept '14'
  // would count as 7. The other settings of the card are carried over.
  return days ? { ...card.config, days: Number(days) } : undefined;
}

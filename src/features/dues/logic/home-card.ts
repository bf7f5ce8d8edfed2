// The settings of the card on home: how far it looks ahead.
import type { Texts } from '#core/model/language.ts';
import type { PlacedCard } from '#core/navigation/home-card.ts';

export const windows = [7, 14, 30] as const;

export const windowOf = ({ config }: Pick<PlacedCard, 'config'>): number =>
  windows.find((days) => days === config.days) ?? windows[0];

export const windowText = (t: Texts, days: number): string =>
  t(`${days} روز آینده`, `Next ${days} days`, `الأيام الـ${days} القادمة`);

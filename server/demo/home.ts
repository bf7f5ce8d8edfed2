// How the family has arranged its home, until it changes something there itself.
import type { HomeWidgetSize } from '#core/model/enums.ts';
import type { Doc } from '#core/model/record.ts';
import type { Database } from '../store/database.ts';
import { listRecords } from '../store/records.ts';
import { findSetting, writeSetting } from '../store/settings.ts';

const cards: readonly (readonly [key: string, size: HomeWidgetSize])[] = [
  ['varnu_stories', 'medium'],
  ['ticker', 'medium'],
  ['balance', 'large'],
  ['pulse', 'medium'],
  ['quick_access', 'medium'],
  ['accounts', 'medium'],
  ['sms', 'medium'],
  ['due_soon', 'medium'],
  ['cashflow', 'medium'],
  ['category_watch', 'medium'],
  ['budget', 'medium'],
  ['category_report', 'medium'],
  ['chek_due', 'medium'],
  ['hoshdar', 'medium'],
  ['portfolio', 'medium'],
  ['aghsat', 'medium'],
  ['dong', 'medium'],
  ['hadaf', 'medium'],
  ['need_want', 'medium'],
  ['transactions', 'large'],
];

/** The categories that the family keeps an eye on. */
const watched = ['خوراک خانه', 'رفت‌وآمد', 'بیرون‌بر و رستوران'];

export function arrangeHome(db: Database, owner: string) {
  if (!findSetting(db, owner, '/home-layout')) {
    const categories = new Map(listRecords(db, owner, 'transaction-category').map(({ id, doc }) => [doc.name, id]));
    const settings: Readonly<Record<string, Doc>> = {
      category_watch: { categoryIds: watched.map((name) => categories.get(name)) },
    };
    const widgets = cards.map(([key, size]) => ({ id: `w_${key}`, key, size, config: settings[key] ?? {} }));
    writeSetting(db, owner, '/home-layout', { version: 2, widgets, hidden: [] });
  }
  // Who has kept accounts for years needs no list of first steps.
  if (!findSetting(db, owner, '/onboarding')) {
    writeSetting(db, owner, '/onboarding', { version: 1, cardDismissed: true, seenHints: [] });
  }
}

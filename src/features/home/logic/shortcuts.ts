// Which sections a card of shortcuts leads to, and in which order.
import { textListOf } from '#core/model/json.ts';
import type { Doc } from '#core/model/record.ts';

export interface Shortcut {
  /** Also its name in the settings. */
  readonly route: string;
  readonly isUsual: boolean;
}

export interface ShortcutSettings {
  readonly order: readonly string[];
  /** Taken away by the person: they do not come back by themselves. */
  readonly hidden: readonly string[];
}

/** Undefined for a card that was never changed. */
const shortcutSettingsOf = ({ order, hidden }: Doc): ShortcutSettings | undefined =>
  Array.isArray(order) ? { order: textListOf(order), hidden: textListOf(hidden) } : undefined;

/** The person's own first, then usual ones that they do not know yet. */
export function shortcutsOf<S extends Shortcut>(allowed: readonly S[], config: Doc): readonly S[] {
  const { order, hidden } = shortcutSettingsOf(config) ?? { order: [], hidden: [] };
  const own = [...new Set(order)].flatMap((route) => allowed.find((shortcut) => shortcut.route === route) ?? []);
  const others = allowed.filter((shortcut) => shortcut.isUsual && !own.includes(shortcut));
  return [...own, ...others].filter(({ route }) => !hidden.includes(route));
}

/** Says outright what is shown, so that only the person changes it. */
export const settingsWith = (allowed: readonly Shortcut[], routes: readonly string[]): ShortcutSettings => ({
  order: routes,
  hidden: allowed.map(({ route }) => route).filter((route) => !routes.includes(route)),
});

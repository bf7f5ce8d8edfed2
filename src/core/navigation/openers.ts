// What a tap on a card, a story or a notification does, by the kind that it names. Each feature adds its own kinds.
import { openAppLink, openOutside } from './links.ts';
import { goToRoute, pushRoute } from './navigator.ts';
import { findInFeatures } from './registered-features.ts';

/** Gives false when it has no use for what came along. */
export type Opener = (payload: unknown, kind: string) => unknown;

const openerNamed = (name: string) => findInFeatures((feature) => feature.openers, name);
/** Finds the opener of "spot:12" under its whole name or under "spot:". */
const openerOf = (kind: string) => openerNamed(kind) ?? openerNamed(kind.slice(0, kind.indexOf(':') + 1));

export const hasOpener = (kind: string): boolean => openerOf(kind) !== undefined;

/** False when nobody opens such a kind. */
export function openKind(kind: string, payload?: unknown): boolean {
  const opener = openerOf(kind);
  return opener !== undefined && opener(payload, kind) !== false;
}

export interface AppAction {
  readonly url?: string | null;
  /** A kind that a feature opens, or a location. */
  readonly kind?: string | null;
  readonly payload?: unknown;
}

/** An address outside the app wins; a location with something to hand over is gone to, any other opens on top. */
export function runAction({ url, kind, payload }: AppAction) {
  if (url) openOutside(url);
  else if (!kind || openKind(kind, payload)) return;
  else if (payload != null) goToRoute(kind, payload);
  else if (!openAppLink(kind)) void pushRoute(kind);
}

// A card of home in a few finished texts, as a widget on the phone's first screen shows it.
import type { GlanceTone } from './enums.ts';
import { formatRoughPercent, withSign } from './format.ts';
import type { AppLanguage } from './language.ts';

export interface GlanceRow {
  readonly label: string;
  readonly value: string;
  /** Neutral without it. */
  readonly tone?: GlanceTone;
  /** From 0 to 1; no bar without it. */
  readonly progress?: number;
}

export interface CardGlance {
  readonly title: string;
  /** The one figure that matters most. */
  readonly hero?: GlanceRow;
  readonly rows?: readonly GlanceRow[];
  readonly footer?: string | undefined;
  /** The section of the app to which a tap leads, as links name it. */
  readonly section: string;
}

export const toneOfSign = (amount: number): GlanceTone => (amount > 0 ? 'good' : amount < 0 ? 'bad' : 'neutral');

/** "+۱۲٪" */
export const signedPercent = (percent: number, language: AppLanguage): string =>
  withSign(`${percent < 0 ? '-' : '+'}${formatRoughPercent(percent, language)}`);

/** What is due on which day. The name may be written from the other side. */
export const withDay = (name: string, day: string): string => `\u2068${name}\u2069 · ${day}`;

const mostRows = 6;

const share = (progress: number | undefined) =>
  progress === undefined ? null : Math.min(Math.max(progress, 0), 1) || 0;

interface ToldRow extends Required<Omit<GlanceRow, 'progress'>> {
  readonly progress: number | null;
}

/** As the phone is told it: what is missing is null. */
export interface GlanceRecord {
  readonly id: string;
  readonly key: string;
  readonly title: string;
  readonly hero: (Omit<ToldRow, 'progress'> & { readonly unit: null }) | null;
  /** Of the hero. */
  readonly progress: number | null;
  readonly rows: readonly ToldRow[];
  readonly footer: string | null;
  readonly deepLink: string;
}

export function glanceRecord(id: string, key: string, glance: CardGlance): GlanceRecord {
  const { title, hero, rows = [], footer, section } = glance;
  return {
    id,
    key,
    title,
    // The unit stands within the value, as everywhere.
    hero: hero ? { value: hero.value, unit: null, label: hero.label, tone: hero.tone ?? 'neutral' } : null,
    progress: share(hero?.progress),
    rows: rows.slice(0, mostRows).map(({ label, value, tone = 'neutral', progress }) => {
      return { label, value, tone, progress: share(progress) };
    }),
    footer: footer ?? null,
    deepLink: `varnudex://${section}`,
  };
}

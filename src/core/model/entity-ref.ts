// What a screen hands to the assistant when it opens a chat about something.
import type { Doc } from './record.ts';

export interface EntityRef {
  /** The kind of subject, such as "report", "chek" or "hesab_banki". */
  readonly scope: string;
  readonly entityId?: string | null;
  readonly label?: string | null;
  /** The question proposed to the person; stays on the device. */
  readonly question?: string | null;
  readonly context?: FactBundle | null;
}

/** The coded facts of the story or notification that led there. */
export interface FactBundle {
  readonly code: string;
  readonly ref?: string | null;
  readonly facts: Readonly<Record<string, unknown>>;
}

const filled = (members: Doc): Doc => Object.fromEntries(Object.entries(members).filter(([, held]) => held));

export const entityRefBody = ({ scope, entityId, label }: EntityRef): Doc => ({
  scope,
  ...filled({ entityId, label }),
});

const isFact = (value: unknown) =>
  typeof value === 'string' ? value.trim() !== '' : typeof value === 'number' || typeof value === 'boolean';

/** The server takes twelve facts at most. */
export function factBundleBody({ code, ref, facts }: FactBundle): Doc {
  const sent = Object.entries(facts)
    .slice(0, 12)
    .filter(([, value]) => isFact(value));
  return { code, ...filled({ ref }), ...(sent.length > 0 && { facts: Object.fromEntries(sent) }) };
}

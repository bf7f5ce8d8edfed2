// What the office switches on and off for everybody; it holds from the next question on.
import type { Database } from '#server/store/database.ts';
import { everybody } from '#server/store/records.ts';
import { findSetting } from '#server/store/settings.ts';

/** As they begin. */
export const switches = {
  'assistant.enabled': true,
  /** Questions a day for each person; 0: as many as they like. */
  'assistant.dailyQuota': 0,
  'assistant.layer.curated': true,
  'assistant.layer.intent': true,
  'assistant.layer.toolFirst': true,
  'assistant.degraded.answer': true,
  'assistant.llm.blindFallback': false,
} as const;
type Switch = keyof typeof switches;

export const switchOf = <T extends Switch>(
  db: Database,
  name: T,
): (typeof switches)[T] extends number ? number : boolean =>
  (findSetting(db, everybody, name)?.value ?? switches[name]) as never;

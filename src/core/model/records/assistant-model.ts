// A language model that the assistant may ask, and how its last probe went.
import { docOf, numberOrNull } from '../json.ts';
import { among, lenient, lenientTextOr, whole } from '../lenient-fields.ts';
import { byServer, flag, id, record } from '../record.ts';

/** Who talks to people, who writes the final text, and who does small chores. */
export const modelRoles = ['agent', 'writer', 'utility'] as const;
export type ModelRole = (typeof modelRoles)[number];

export const AssistantModel = record('AssistantModel', {
  id,
  role: among<ModelRole>(modelRoles, 'agent'),
  model: lenientTextOr(''),
  /** 0: as the service likes. */
  maxTokens: whole(),
  temperature: lenient((value) => numberOrNull(value) ?? 0),
  /** Goes out with each question. */
  extraBody: lenient(docOf),
  enabled: flag(),
  sortOrder: byServer(whole()),
  /** "passed" or "failed"; nothing before the first probe. */
  lastCheckStatus: byServer(lenientTextOr('')),
});
export type AssistantModel = ReturnType<typeof AssistantModel.read>;

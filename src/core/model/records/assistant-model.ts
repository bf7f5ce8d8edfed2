// A language model that the assistant may ask, and how its last probe went.
import { docOf, numberOrNull } from '../json.ts';
import type { TextTriple } from '../language.ts';
import { among, lenient, lenientTextOr, whole } from '../lenient-fields.ts';
import { byServer, flag, id, record } from '../record.ts';

/** Who talks to people, who writes the final text, and who does small chores. */
export const modelRoles = ['agent', 'writer', 'utility'] as const;
export type ModelRole = (typeof modelRoles)[number];

const mostTokens = 200_000;
const highestTemperature = 2;

/** What a service would refuse, or answer with nonsense. */
export const tokenProblem = (tokens: number): TextTriple | undefined =>
  tokens >= 0 && tokens <= mostTokens
    ? undefined
    : [
        `حداکثر توکن بین ۰ و ${mostTokens} است.`,
        `The tokens lie between 0 and ${mostTokens}.`,
        `عدد الرموز بين 0 و${mostTokens}.`,
      ];
export const temperatureProblem = (temperature: number): TextTriple | undefined =>
  temperature >= 0 && temperature <= highestTemperature
    ? undefined
    : [
        `دما بین ۰ و ${highestTemperature} است.`,
        `The temperature lies between 0 and ${highestTemperature}.`,
        `الحرارة بين 0 و${highestTemperature}.`,
      ];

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

// The language models that the assistant may ask.
import { noteChange } from '#core/live/revisions.ts';
import { serverSnapshot } from '#core/live/server-snapshot.ts';
import { docOf, textOf } from '#core/model/json.ts';
import { listOf } from '#core/model/lenient-fields.ts';
import { AssistantModel, type ModelRole } from '#core/model/records/assistant-model.ts';
import { accepted, apiPath, ask, post } from '#core/network/index.ts';
import { longCall, path } from './console.ts';

/**
 * Both the list below and the changes use this name; they have to agree for the list to follow a
 * change.
 */
export const modelTable = 'assistant-model';

export const modelsProvider = serverSnapshot<readonly AssistantModel[]>({
  load: () => ask((told) => listOf(docOf(told).data, AssistantModel.read), `${path}/models`),
  freshFor: 0,
  table: modelTable,
});

/**
 * Every change to a model passes through here, so none can forget to note it. Without options the
 * usual timeout holds; only the probe asks for more.
 */
async function change<T>(read: (told: unknown) => T, address: string, body: object, options = {}) {
  const answer = await post(read, address, body, options);
  noteChange(modelTable);
  return answer;
}

/**
 * The order of the ids is the message itself, and it applies to one role.
 */
export const orderModels = (role: ModelRole, ids: readonly string[]) =>
  change(accepted, `${path}/models/reorder`, { role, ids });
export const enableModel = (id: string, enabled: boolean) =>
  change(accepted, apiPath`/assistant/console/models/enable/${id}`, { enabled });

export interface Probe {
  readonly hasPassed: boolean;
  /** Why not. */
  readonly detail: string;
  /** What the model wrote. */
  readonly sample: string;
}

/**
 * Only the status 'passed' counts as success; any other, or none, reads as not passed.
 */
const readProbe = (told: unknown): Probe => {
  const { status, detail, sample } = docOf(told);
  return { hasPassed: status === 'passed', detail: textOf(detail), sample: textOf(sample) };
};
/**
 * A probe goes through change too, so the list of models is noted as changed after it.
 */
export const probeModel = (id: string) =>
  change(readProbe, apiPath`/assistant/console/models/probe/${id}`, {}, longCall);

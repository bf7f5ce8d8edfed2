// The ready-made goals of the server. Without them a goal begins with its form.
import { serverSnapshot } from '#core/live/server-snapshot.ts';
import { apiPath, guardApiCall, post } from '#core/network/index.ts';
import { type Answers, type GoalTemplate, readProposal, readTemplates } from '../logic/templates.ts';

/** Asked again with each visit until the server has answered. */
export const goalTemplatesProvider = serverSnapshot<readonly GoalTemplate[]>({
  load: (client) => guardApiCall(readTemplates, () => client.get('/hadaf/templates')),
  freshFor: 3_600_000,
});

export const askForPlan = ({ key }: GoalTemplate, answers: Answers) =>
  post(readProposal, apiPath`/hadaf/templates/${key}/plan`, { answers });

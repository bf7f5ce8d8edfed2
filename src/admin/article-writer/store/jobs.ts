// The articles that the server writes.
import { noteChange } from '#core/live/revisions.ts';
import { docOf } from '#core/model/json.ts';
import { WritingJob } from '#core/model/records/article-writing.ts';
import { type Attempt, apiPath, post } from '#core/network/index.ts';

export const jobTable = 'article-job';
/**
 * Both requests below answer with a job, so they share this reader, which unwraps the document
 * first.
 */
const read = (told: unknown) => WritingJob.read(docOf(told));

export interface Wanted {
  readonly topic: string;
  readonly primaryKeyword?: string;
  readonly notes?: string;
  readonly skillId?: string;
  readonly suggestionId?: string;
}

export async function beginJob(wanted: Wanted, attempt: Attempt) {
  const answer = await post(read, '/admin/article/ai/job', wanted, attempt);
  // The answer is not looked at first, so the changes are noted after a refusal too. Topics and
  // keywords are noted along with jobs.
  for (const table of [jobTable, 'article-topic', 'article-keyword']) noteChange(table);
  return answer;
}

/**
 * The name becomes part of the path, so these three words have to match the server's routes.
 */
export async function orderJob(name: 'cancel' | 'retry' | 'force', id: string) {
  const answer = await post(read, apiPath`/admin/article/ai/job/${name}/${id}`);
  noteChange(jobTable);
  return answer;
}

// How long a job has taken.
import type { WritingJob } from '#core/model/records/article-writing.ts';

const two = (value: number) => String(value).padStart(2, '0');

/** "1:15", and "1:01:00" from an hour on; nothing for a job that has no beginning. */
export function elapsedText(
  { startedAt, createdAt, finishedAt }: Pick<WritingJob, 'startedAt' | 'createdAt' | 'finishedAt'>,
  now: number,
): string {
  const from = startedAt ?? createdAt;
  if (!from) return '';
  const seconds = Math.max(0, Math.floor(((finishedAt ? Date.parse(finishedAt) : now) - Date.parse(from)) / 1000));
  const [hours, minutes] = [Math.floor(seconds / 3600), Math.floor(seconds / 60) % 60];
  return hours > 0 ? `${hours}:${two(minutes)}:${two(seconds % 60)}` : `${minutes}:${two(seconds % 60)}`;
}

// What waits for somebody in the other parts of the monitor.
import { useAtomValue } from 'jotai';
import { dependenciesOf, errorsOf, jobsOf } from '../store/reports.ts';

const days = 7;

/** Undefined while nobody knows. */
export const useOpenProblems = (): number | undefined => useAtomValue(errorsOf(days, 'open')).value?.summary.open;

export function useBackgroundProblems(): number | undefined {
  const jobs = useAtomValue(jobsOf(days)).value?.summary;
  const outside = useAtomValue(dependenciesOf(days)).value?.dependencies;
  if (!jobs && !outside) return;
  const down = outside?.filter(({ status }) => status === 'down').length ?? 0;
  return (jobs ? jobs.failing + jobs.overdue + jobs.never : 0) + down;
}

// The four logs. Another page may open one of them with a filter or a search.
import { usePage } from '#core/navigation/index.ts';
import { TablePage } from '../../common/index.ts';
import { apiLog, changeLog, eventLog, jobQueue } from './tables.ts';

export const ChangeLogScreen = () => <TablePage table={changeLog} />;

export function ApiLogScreen() {
  const { extra } = usePage();
  return <TablePage initialQuery={typeof extra === 'string' ? extra : undefined} table={apiLog} />;
}

export const EventLogScreen = () => <TablePage table={eventLog} />;

export function JobQueueScreen() {
  return <TablePage chosen={usePage().extra === 'failed' ? { failed: 'on' } : undefined} table={jobQueue} />;
}

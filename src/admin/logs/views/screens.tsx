// The four logs. Another page may open one of them with a filter in force.
import type { TextTriple } from '#core/model/language.ts';
import { usePage } from '#core/navigation/index.ts';
import { filterBy, type ListFilter, TablePage } from '../../common/index.ts';
import { apiLog, changeLog, eventLog, jobQueue } from './tables.ts';

export const ChangeLogScreen = () => <TablePage table={changeLog} />;

/** A page that measures the calls hands over the path whose calls it means; the server looks for them among all. */
export function ApiLogScreen() {
  const { extra: path } = usePage();
  if (typeof path !== 'string') return <TablePage table={apiLog} />;
  const label: TextTriple = [`فقط \u2068${path}\u2069`, `Only ${path}`, `فقط \u2068${path}\u2069`];
  const ofPath: ListFilter = { kind: 'switch', key: 'path', label, query: filterBy('requestURI', 'like', path) };
  return <TablePage chosen={{ path: 'on' }} table={{ ...apiLog, filters: [ofPath] }} />;
}

export const EventLogScreen = () => <TablePage table={eventLog} />;

export function JobQueueScreen() {
  return <TablePage chosen={usePage().extra === 'failed' ? { failed: 'on' } : undefined} table={jobQueue} />;
}

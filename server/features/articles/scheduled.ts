// Articles that come out by themselves, also when the server was off at their time.
import type { Server } from '#server/api/server.ts';
import { allArticles } from './articles.ts';
import { publishArticle } from './routes.ts';

export function publishWhatIsDue({ db, realtime }: Pick<Server, 'db' | 'realtime'>, until: number) {
  const due = allArticles(db).filter(
    ({ status, scheduledAt }) => status === 'scheduled' && scheduledAt && Date.parse(scheduledAt) <= until,
  );
  for (const { id } of due) db.transaction(() => publishArticle(db, id));
  if (due.length > 0) realtime.tellAll('notification.table', { tableName: 'article' });
}

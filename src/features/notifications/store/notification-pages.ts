// The notifications that the server keeps for the person, page by page.
import { NotificationRecord } from '#core/model/records/notification.ts';
import { resourceApi } from '#core/network/index.ts';
import type { PageFetcher } from '#core/ui/lists/paged-list.ts';

export const fetchNotifications: PageFetcher<NotificationRecord> = resourceApi(
  'notification',
  NotificationRecord.read,
).fetchPage;

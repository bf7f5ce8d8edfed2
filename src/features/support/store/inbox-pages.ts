// The tickets that wait for the support team, page by page.
import { readSupportInboxPage } from '#core/model/records/conversation.ts';
import { ask } from '#core/network/index.ts';
import type { PageFetcher } from '#core/ui/lists/paged-list.ts';

export type SupportInboxRow = ReturnType<typeof readSupportInboxPage>['items'][number];

/** @param status only tickets of this status; all without it */
export const fetchSupportInbox =
  (status?: string): PageFetcher<SupportInboxRow> =>
  (page, limit) =>
    ask((answer) => readSupportInboxPage(answer, page), '/support/inbox', { page, limit, status });

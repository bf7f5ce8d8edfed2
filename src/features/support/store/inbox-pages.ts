// The tickets that wait for the support team, page by page.
import { readSupportInboxPage } from '#core/model/records/conversation.ts';
import { apiClientProvider, guardApiCall } from '#core/network/index.ts';
import { appStore } from '#core/state/app-store.ts';
import type { PageFetcher } from '#core/ui/lists/paged-list.ts';

export type SupportInboxRow = ReturnType<typeof readSupportInboxPage>['items'][number];

/** @param status only tickets of this status; all without it */
export const fetchSupportInbox =
  (status?: string): PageFetcher<SupportInboxRow> =>
  (page, limit) =>
    guardApiCall(
      (answer) => readSupportInboxPage(answer, page),
      () =>
        appStore()
          .get(apiClientProvider)
          .get('/support/inbox', { page, limit, ...(status && { status }) }),
    );

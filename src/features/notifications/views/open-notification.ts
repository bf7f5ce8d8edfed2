// What a tap on a notification does: the feature that knows its kind opens it, else the page that it names; what has no
// page yet, or none for this person, shows its text.
import { cutOr, docOf, textOf } from '#core/model/json.ts';
import type { NotificationRecord } from '#core/model/records/notification.ts';
import { openKind, openOfferedLink } from '#core/navigation/index.ts';
import { trackEvent } from '#core/telemetry/index.ts';
import { placesOf } from '../logic/places.ts';
import { readNotification } from '../store/read.ts';

export async function openNotification(notice: NotificationRecord) {
  const { event, payload } = notice;
  readNotification(notice);
  if (event === 'campaign.message') {
    const { campaignId, step } = docOf(payload);
    trackEvent('campaign_opened', { campaignId: textOf(campaignId), step: cutOr(step) });
  }
  if (openKind(event, notice) || placesOf(event, payload).some(openOfferedLink)) return;
  const { showNotificationDetails } = await import('./detail-sheet.tsx');
  await showNotificationDetails(notice);
}

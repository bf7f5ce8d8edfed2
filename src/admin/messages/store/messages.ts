// Messages on their way to the server.
import { serverSnapshot } from '#core/live/server-snapshot.ts';
import { docOf, wholeOrZero } from '#core/model/json.ts';
import { count, lenientMany, lenientTextOr, yes } from '#core/model/lenient-fields.ts';
import { record } from '#core/model/record.ts';
import { accepted, apiPath, ask, post, type RequestOptions } from '#core/network/index.ts';
import { appStore } from '#core/state/app-store.ts';

const CheckSummary = record('CheckSummary', { checked: count, delivered: count, undelivered: count, pending: count });

export const checkRecent = () => post(CheckSummary.read, '/admin/sms-result/check-recent?days=7');
export const checkOne = (id: string) => post(accepted, apiPath`/admin/sms-result/check/${id}`);

export interface BulkMessage {
  readonly message: string;
  readonly mobiles: readonly string[];
  /**
   * BulkTab still sends the mobiles it read from the field when this is true, and tells the user
   * that the list is ignored.
   */
  readonly allUsers: boolean;
}

/** Gives how many messages wait to be sent. */
export const sendBulk = (message: BulkMessage, attempt: RequestOptions) =>
  post((answer) => wholeOrZero(docOf(answer).queued), '/admin/sms/bulk', message, attempt);

export interface Broadcast {
  readonly title: string;
  readonly message: string;
  readonly type: string;
  /**
   * Left out altogether when the broadcast is for everybody; the sheet drops its null before
   * sending.
   */
  readonly roleId?: string;
}

export const sendBroadcast = (broadcast: Broadcast, attempt: RequestOptions) =>
  post(accepted, '/notification/announce', broadcast, attempt);

const SmsDriver = record('SmsDriver', {
  name: lenientTextOr(''),
  title: lenientTextOr(''),
  configured: yes,
});
/**
 * Derived from the reader, so a field added to the record above appears in the type by itself.
 */
export type SmsDriver = ReturnType<typeof SmsDriver.read>;

const SmsSettings = record('SmsSettings', { activeDriver: lenientTextOr(''), drivers: lenientMany(SmsDriver.read) });

/**
 * Loading and choosing share this path, and both answers are read as SmsSettings, which is why the
 * answer to a choice can stand in for a fresh load.
 */
const settingsPath = '/admin/sms/tanzimat';
export const smsSettingsProvider = serverSnapshot({
  load: () => ask(SmsSettings.read, settingsPath),
  freshFor: 10_000,
});

/** The answer is what holds from now on. */
export async function chooseDriver(activeDriver: string, attempt: RequestOptions) {
  const answer = await post(SmsSettings.read, settingsPath, { activeDriver }, attempt);
  // Puts the new settings where readers of the snapshot find them without asking again. After a
  // failure the snapshot stays as it was, and the caller learns of it from the returned answer.
  if (answer.ok) await appStore().set(smsSettingsProvider, { value: answer.value });
  return answer;
}

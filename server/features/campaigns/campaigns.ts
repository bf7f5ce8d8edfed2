// The campaigns as the office keeps them, and what holds for all of them.
import type { Doc } from '#core/model/record.ts';
import { Campaign, CampaignSettings, type CampaignStatus } from '#core/model/records/campaign.ts';
import type { Server } from '#server/api/server.ts';
import { notFound } from '#server/http/refusal.ts';
import { may } from '#server/people/people.ts';
import { changeRecords } from '#server/store/changes.ts';
import type { Database } from '#server/store/database.ts';
import { entityOf, everybody, findRecord, listRecords } from '#server/store/records.ts';
import { findSetting, writeSetting } from '#server/store/settings.ts';

export const campaignKind = 'campaign';
const settingsName = '/campaign/settings';

export const campaignsOf = (db: Database): readonly Campaign[] =>
  listRecords(db, everybody, campaignKind).map((found) => Campaign.read(entityOf(found)));

export function findCampaign(db: Database, id: string): Campaign {
  const found = findRecord(db, everybody, campaignKind, id);
  if (!found) throw notFound;
  return Campaign.read(entityOf(found));
}

export function setStatus(db: Database, { id }: Campaign, status: CampaignStatus) {
  const { doc } = findRecord(db, everybody, campaignKind, id)!;
  db.transaction(() => changeRecords(db, everybody, [{ kind: campaignKind, id, doc: { ...doc, status } }]));
}

export const settingsOf = (db: Database): CampaignSettings =>
  CampaignSettings.read(findSetting(db, everybody, settingsName)?.value ?? {});

export const changeSettings = (db: Database, changes: Doc) =>
  writeSetting(db, everybody, settingsName, CampaignSettings.read({ ...settingsOf(db), ...changes }));

/** Asked anew before each message: whoever stops a campaign stops it for those, too, who wait for theirs. */
export const isOn = (db: Database, { id }: Pick<Campaign, 'id'>): boolean =>
  settingsOf(db).enabled && findCampaign(db, id).status === 'active';

/** By campaign, how many people it took. */
export const membersOf = ({ sql }: Database): ReadonlyMap<string, number> =>
  new Map(
    sql.all`SELECT campaignId, count(*) AS count FROM campaignMember GROUP BY campaignId`.map(
      ({ campaignId, count }) => [String(campaignId), Number(count)],
    ),
  );

/** The number of the last step that anybody was due for; 0 before the first. */
export const lastStepOut = ({ sql }: Database, campaignId: string): number =>
  Number(sql.get`SELECT max(step) AS last FROM campaignMessage WHERE campaignId = ${campaignId}`!.last);

/** Has the office's open pages read them again. */
export const tellOffice = ({ realtime }: Pick<Server, 'realtime'>) =>
  realtime.publish('notification', 'notification.table', (reader) =>
    may(reader, 'campaign_list') ? { tableName: campaignKind } : undefined,
  );

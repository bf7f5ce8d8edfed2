// Campaigns on their way to the server and back.
import { serverSnapshot, serverSnapshots } from '#core/live/server-snapshot.ts';
import {
  Campaign,
  CampaignPreview,
  CampaignResults,
  CampaignSettings,
  type CampaignStatus,
  peopleBy,
} from '#core/model/records/campaign.ts';
import { apiPath, ask, post, resourceApi } from '#core/network/index.ts';
import { appStore } from '#core/state/app-store.ts';
import { afterChange, revisionOf } from '../../common/index.ts';

/**
 * Has no leading slash: the plain requests below add one themselves, while resourceApi takes it
 * bare.
 */
export const path = 'admin/campaign';
/** The name by which the server tells of changes. */
export const table = 'campaign';

/**
 * Spread into every snapshot below, so they all hang on the revision of the same table. The writes
 * here go through afterChange with that same table name.
 */
const shared = { freshFor: 10_000, basis: revisionOf(table) };

export const campaignOf = serverSnapshots((id: string) => ({
  load: () => ask(Campaign.read, apiPath`/admin/campaign/${id}`),
  ...shared,
}));
export const previewOf = serverSnapshots((id: string) => ({
  load: () => ask(CampaignPreview.read, apiPath`/admin/campaign/${id}/preview`),
  ...shared,
}));
export const resultsOf = serverSnapshots((id: string) => ({
  load: () => ask(CampaignResults.read, apiPath`/admin/campaign/${id}/results`),
  ...shared,
}));

/** By group, how many people are in it now. */
export const groupsProvider = serverSnapshot({
  load: () => ask(peopleBy.read, `/${path}/groups`),
  ...shared,
});

export const settingsProvider = serverSnapshot<CampaignSettings>({
  load: () => ask(CampaignSettings.read, `/${path}/settings`),
  ...shared,
});

/**
 * These names are also the keys of the request body, so they must match the server's settings
 * field for field.
 */
export type SendSwitch = 'enabled' | 'smsEnabled' | 'rewardsEnabled';

/** The answer is what holds from now on. */
export async function turn(name: SendSwitch, isOn: boolean) {
  // Sends only the switch that was turned: turn('smsEnabled', false) posts { smsEnabled: false }
  // and doesn't mention the other two.
  const settings = await afterChange(table, post(CampaignSettings.read, `/${path}/settings`, { [name]: isOn }));
  // Puts the answered settings into the snapshot itself. If the post rejects, this isn't reached
  // and the earlier value isn't overwritten.
  await appStore().set(settingsProvider, { value: settings });
}

/**
 * Only the id is taken from the campaign; the wanted status travels in the body.
 */
export const setStatus = ({ id }: Campaign, status: CampaignStatus) =>
  afterChange(table, resourceApi(path, Campaign.read).action(id, 'status', { status }));

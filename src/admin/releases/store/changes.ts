// What can be changed of a release without its form.
import { newId } from '#core/model/ids.ts';
import { Release } from '#core/model/records/release.ts';
import { accepted, apiPath, post } from '#core/network/index.ts';
import { afterChange, apiOf } from '../../common/index.ts';

export const kept = { path: 'admin/android-version', table: 'android-version', record: Release };

/** Says what it is to be, so that a colleague who does the same does not undo it. */
const sendSwitch = (path: string, wanted: Partial<Release>) =>
  afterChange(kept.table, post(accepted, path, wanted, newId()));

export const switchActive = ({ id, isActive }: Release) =>
  sendSwitch(apiPath`/admin/android-version/toggle-active/${id}`, { isActive: !isActive });

export const switchForced = ({ id, forceUpdate }: Release) =>
  sendSwitch(apiPath`/admin/android-version/toggle-force-update/${id}`, { forceUpdate: !forceUpdate });

export function switchLink(release: Release, place: number) {
  const link = release.downloadLinks[place]!;
  const downloadLinks = release.downloadLinks.with(place, { ...link, enabled: !link.enabled });
  const edited = Release.body({ ...release, downloadLinks });
  return afterChange(kept.table, apiOf(kept).update(release, Release.body(release), edited));
}

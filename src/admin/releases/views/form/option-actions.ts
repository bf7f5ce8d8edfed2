// What can be done with the ways to get a release. Each gives the new list, or nothing where the person turned back.
import { UpdateLinkKind } from '#core/model/enums.ts';
import type { DownloadLink } from '#core/model/records/release.ts';
import { linkKindOf } from '#core/model/releases.ts';
import { tr } from '#core/state/language.ts';
import { type ChoiceOption, showActionSheet } from '#core/ui/messages/action-sheet.tsx';
import { wayOf, ways, whoSees } from '../texts.ts';
import { showOptionSheet } from './option-sheet.tsx';

type Links = readonly DownloadLink[];
type Action = 'edit' | 'toggle' | 'up' | 'down' | 'remove';

/**
 * Adds at the end of the list. Choosing nothing in the first sheet or leaving the second gives
 * undefined, which the caller takes as no change.
 */
export async function addOption(links: Links): Promise<Links | undefined> {
  const known = new Set(links.map((link) => linkKindOf(link.kind)));
  const kind = await showActionSheet({
    title: tr('افزودن راه دریافت', 'Add download option', 'إضافة طريقة تنزيل'),
    options: UpdateLinkKind.map((key) => {
      // A kind can be in the list once, except url: links of one's own may be many. Kinds already
      // there stay visible but disabled, with the reason as their subtitle.
      const isThere = key !== 'url' && known.has(key);
      const subtitle = isThere ? tr('در فهرست هست', 'Already in the list', 'موجود في القائمة') : tr(...whoSees(key));
      return { key, icon: ways[key].icon, label: tr(...ways[key].name), subtitle, disabled: isThere };
    }),
  });
  if (!kind) return;
  const link: DownloadLink = { kind, label: '', url: '', enabled: true };
  // A custom link has no usual title or address, so the person fills these in first. The other
  // kinds go in at once with an empty label, which shows as their usual name.
  const added = kind === 'url' ? await showOptionSheet(link, true) : link;
  return added && [...links, added];
}

export async function changeOption(links: Links, place: number): Promise<Links | undefined> {
  // The place must be one within the list; the exclamation mark only quiets the type check.
  const link = links[place]!;
  // A move that is impossible at either end of the list yields false here and is filtered out
  // before the sheet opens.
  const options: readonly (ChoiceOption<Action> | false)[] = [
    { key: 'edit', icon: 'edit', label: tr('ویرایش راه دریافت', 'Edit download option', 'تعديل طريقة التنزيل') },
    link.enabled
      ? { key: 'toggle', icon: 'toggle_off', tone: 'warning', label: tr('خاموش کردن', 'Turn off', 'إيقاف') }
      : { key: 'toggle', icon: 'toggle_on', tone: 'success', label: tr('روشن کردن', 'Turn on', 'تشغيل') },
    place > 0 && { key: 'up', icon: 'arrow_upward', label: tr('بالاتر', 'Move up', 'إلى الأعلى') },
    place < links.length - 1 && {
      key: 'down',
      icon: 'arrow_downward',
      label: tr('پایین‌تر', 'Move down', 'إلى الأسفل'),
    },
    { key: 'remove', icon: 'delete_outline', tone: 'danger', label: tr('حذف این راه', 'Remove', 'إزالة') },
  ];
  const chosen = await showActionSheet({
    title: link.label.trim() || tr(...wayOf(link).name),
    options: options.filter((option) => option !== false),
  });
  // A copy without the link; links itself stays untouched, so nothing is lost if the choice does
  // not use it.
  const rest = links.toSpliced(place, 1);
  switch (chosen) {
    case 'edit': {
      const edited = await showOptionSheet(link, false);
      return edited && links.with(place, edited);
    }
    case 'toggle':
      return links.with(place, { ...link, enabled: !link.enabled });
    case 'up':
      // With a, b, c and place 1, rest is a, c; putting b in at 0 gives b, a, c.
      return rest.toSpliced(place - 1, 0, link);
    case 'down':
      // Once the link is out, its former neighbour below sits at place, so place + 1 is just after
      // it: a, c with b put in at 2 gives a, c, b.
      return rest.toSpliced(place + 1, 0, link);
    case 'remove':
      return rest;
    default:
      return;
  }
}

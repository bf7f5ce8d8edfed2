// What a tap on the news of an alert opens: the price or the holding that it watches, else the alert itself.
import { docOf, textOf } from '#core/model/json.ts';
import { goToRoute, openOfferedLink } from '#core/navigation/index.ts';
import { collections } from '#core/storage/index.ts';
import { openAlertForm } from './open.tsx';

const watchedPages: Readonly<Record<string, (id: string) => string>> = {
  daraei_gheymat: (id) => `/app/price-board?open=${encodeURIComponent(id)}`,
  daraei_arzesh: (id) => `/app/daraei/holding/${encodeURIComponent(id)}`,
};

/** @param notice the notification that told it */
export function openTriggered(notice: unknown): unknown {
  const { manba, marjaId, hoshdarId } = docOf(docOf(notice).payload);
  const [source, watched, id] = [manba, marjaId, hoshdarId].map(textOf) as [string, string, string];
  const page = watched && watched !== 'null' && Object.hasOwn(watchedPages, source) && watchedPages[source]!(watched);
  return (page && openOfferedLink(page)) || (id !== '' && openAlert(id));
}

/** The list of alerts may still be read after a cold start. */
async function openAlert(id: string) {
  const alert = await collections.hoshdar.find(id);
  return alert ? openAlertForm({ alert }) : goToRoute('/app/hoshdar');
}

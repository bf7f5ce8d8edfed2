// The household's properties as its screens read them.
import { atom } from 'jotai';
import { lateEdit } from '#core/model/edits.ts';
import { Property } from '#core/model/records/property.ts';
import { now } from '#core/platform/phone.ts';
import { collections } from '#core/storage/index.ts';
import { pendingDeletionIdsProvider } from '#core/ui/messages/undo.tsx';
import { type PropertyForm, propertyOfForm } from '../logic/property-form.ts';

const { property: collection } = collections;

/** Undefined until they are read; without those whose deletion waits for its undo. */
export const propertiesProvider = atom((get): readonly Property[] | undefined => {
  const deleted = get(pendingDeletionIdsProvider);
  return get(collection.listProvider)?.filter(({ id }) => !deleted.has(id));
});

/** @param opened the property that the form was opened with; undefined for a new one */
export async function saveProperty(form: PropertyForm, id: string, opened: Property | undefined) {
  const property = propertyOfForm(form, opened ?? Property.read({ id }), opened, new Date(now()));
  if (!opened) return collection.create(property);
  return collection.save(lateEdit(Property, property, opened, await collection.find(id)));
}

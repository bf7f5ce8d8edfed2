// A building whose units and common purse the person manages or shares.
import { byServer, flag, id, int, intOrNull, realOrNull, record, text, textOr } from '../record.ts';

export const Building = record('Building', {
  id,
  name: textOr(''),
  address: textOr(''),
  plaque: textOr(''),
  /** aparteman, vilaei, edari, tejari or mokhtalat */
  buildingType: textOr('aparteman'),
  unitCount: int(),
  floorCount: intOrNull,
  yearBuilt: intOrNull,
  hasParking: flag(),
  hasStorage: flag(),
  description: text,
  /** In square metres. */
  defaultUnitArea: realOrNull,
  managerUserId: byServer(text),
});
export type Building = ReturnType<typeof Building.read>;

// The rights to a list of the office: four by one name, such as "role_list" and "role_create", or one to read and one to
// write.

export type StaffRights = string | { readonly read: string; readonly write: string };

export const rightTo = (rights: StaffRights, deed: 'list' | 'create' | 'update' | 'delete'): string => {
  if (typeof rights === 'string') return `${rights}_${deed}`;
  return deed === 'list' ? rights.read : rights.write;
};

// A node in the tree of permissions from which staff put roles together.
import { many, type RecordType, record, text, textMust } from '../record.ts';

export interface Permission {
  readonly name: string;
  readonly icon: string | null;
  readonly code: string | null;
  readonly children: readonly Permission[];
}

export const Permission: RecordType<Permission> = record('Permission', {
  name: textMust,
  icon: text,
  code: text,
  children: many((): RecordType<Permission> => Permission),
});

// Who finds the way to the staff console, and the guide to it: whoever may open a page there.
import type { PermissionSet } from '#core/auth/index.ts';
import { rightsBelow } from '#core/navigation/index.ts';

export const hasAdminAccess = ({ allows }: PermissionSet) => rightsBelow('/app/admin').some(allows);

// The areas of the staff console: one line each. Loaded with the first of its pages, and by no household.
export { area as announcements } from '#admin/announcements/index.ts';
export { area as console } from '#admin/console/index.ts';
export { area as logs } from '#admin/logs/index.ts';
export { area as people } from '#admin/people/index.ts';
export { area as reference } from '#admin/reference/index.ts';
export { area as releases } from '#admin/releases/index.ts';
export { area as survey } from '#admin/survey/index.ts';

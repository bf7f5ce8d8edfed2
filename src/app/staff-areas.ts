// The areas of the staff console: one line each. Loaded with the first of its pages, and by no household.
export { area as analytics } from '#admin/analytics/index.ts';
export { area as announcements } from '#admin/announcements/index.ts';
export { area as articleWriter } from '#admin/article-writer/index.ts';
export { area as articles } from '#admin/articles/index.ts';
export { area as assetTypes } from '#admin/asset-types/index.ts';
export { area as assistant } from '#admin/assistant/index.ts';
export { area as campaigns } from '#admin/campaigns/index.ts';
export { area as console } from '#admin/console/index.ts';
export { area as logs } from '#admin/logs/index.ts';
export { area as messages } from '#admin/messages/index.ts';
export { area as monitor } from '#admin/monitor/index.ts';
export { area as people } from '#admin/people/index.ts';
export { area as reference } from '#admin/reference/index.ts';
export { area as releases } from '#admin/releases/index.ts';
export { area as rewards } from '#admin/rewards/index.ts';
export { area as survey } from '#admin/survey/index.ts';
export { area as website } from '#admin/website/index.ts';

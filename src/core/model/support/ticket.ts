// What a ticket can be about, how urgent it is and how far it has come.
import type { TextTriple } from '../language.ts';

export const TicketStatus = ['open', 'pending', 'answered', 'closed'] as const;
export type TicketStatus = (typeof TicketStatus)[number];

export const TicketPriority = ['low', 'normal', 'high'] as const;
export type TicketPriority = (typeof TicketPriority)[number];

/** In the order in which a new ticket offers them. */
export const TicketCategory = ['question', 'bug', 'support', 'complaint', 'suggestion', 'other'] as const;
export type TicketCategory = (typeof TicketCategory)[number];

/** Likewise for feedback. */
export const feedbackCategories = ['suggestion', 'complaint', 'bug', 'question', 'other'] as const;

export const categoryNames: Readonly<Record<TicketCategory, TextTriple>> = {
  suggestion: ['پیشنهاد', 'Suggestion', 'اقتراح'],
  complaint: ['انتقاد', 'Complaint', 'شكوى'],
  bug: ['گزارش خطا', 'Bug report', 'تقرير خطأ'],
  question: ['پرسش', 'Question', 'سؤال'],
  support: ['پشتیبانی', 'Support', 'الدعم'],
  other: ['سایر', 'Other', 'أخرى'],
};

export const statusNames: Readonly<Record<TicketStatus, TextTriple>> = {
  open: ['باز', 'Open', 'مفتوح'],
  pending: ['در حال بررسی', 'In review', 'قيد المراجعة'],
  answered: ['پاسخ داده شده', 'Answered', 'تمت الإجابة'],
  closed: ['بسته شده', 'Closed', 'مغلق'],
};

export const priorityNames: Readonly<Record<TicketPriority, TextTriple>> = {
  low: ['کم', 'Low', 'منخفضة'],
  normal: ['عادی', 'Normal', 'عادية'],
  high: ['فوری', 'Urgent', 'عاجلة'],
};

/** Ids of conversations are random: the first characters tell the tickets of a day apart. */
export const ticketNumberOf = (conversationId: string): string =>
  `#${conversationId.replaceAll('-', '').slice(0, 6).toUpperCase()}`;

/** From whom the codes and the news of Varnu itself come. */
export const ownSender = 'Varnu';

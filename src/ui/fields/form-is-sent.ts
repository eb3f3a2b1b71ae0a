import { createContext } from 'react';

/** Whether the form around is being sent: its button is busy then. */
export const FormIsSent = createContext(false);

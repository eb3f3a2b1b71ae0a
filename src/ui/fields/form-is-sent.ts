import { createContext } from 'react';

/** Whether the form around a component is being sent. Its submit button is busy then. */
export const FormIsSent = createContext(false);
